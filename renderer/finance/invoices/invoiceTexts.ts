/*
 * Turns the codes of invoice applications and of their orders into the texts that are shown. Codes
 * may come as numbers or texts: lookups and comparisons both work on the text, so 2 and "2" mean
 * the same.
 */
import type { InvoiceApplication, InvoiceOrder } from '#contract/records/invoice'
import { formatAmount } from '@/core/values/format'

/** How far an application has come: in the list, and in its dialog. */
export const states: Record<string, { text: string; short: string; tone: 'waits' | 'done' | 'refused' } | undefined> = {
  1: { text: '待审核', short: '待审核', tone: 'waits' },
  2: { text: '已通过(待开票)', short: '已通过', tone: 'done' },
  4: { text: '已完成', short: '已完成', tone: 'done' },
  3: { text: '未通过', short: '未通过', tone: 'refused' },
}
export const is = ({ status }: InvoiceApplication, code: number) => String(status) === String(code)
export const isCompany = ({ invoiceHeader }: InvoiceApplication) => String(invoiceHeader) === '1'

const orderStates: Record<string, string | undefined> = {
  '-2': '退货成功',
  '-1': '申请退款',
  0: '待发货',
  1: '待收货',
  2: '已收货',
  3: '待评价',
}
/**
 * The negative codes are quoted above because a bare key can't have a sign. An unknown status
 * gives "-".
 */
export const orderState = ({ status }: InvoiceOrder) => orderStates[status] ?? '-'

/** No sum says 0. */
export const yuan = (amount: number | string | undefined) => (amount ? `¥${formatAmount(amount)}` : '-')
