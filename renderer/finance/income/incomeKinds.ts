/*
 * Sets the columns of the income list for each kind of income. Columns that several lists share
 * are constants, placed in the order in which each list shows them, and `earned` closes every
 * list, fixed at the right.
 */
import type { IncomeRow } from '#contract/records/income'
import type { Column } from '@/components/lists/columns'

/** What somebody has earned: not theirs yet, theirs to withdraw, and paid out. */
export type IncomeKind = 'inTransitIncome' | 'settlementIncome' | 'total'

const time: Column<IncomeRow> = { prop: 'createTime', label: '下单时间', width: 180 }
const order: Column<IncomeRow> = { prop: 'linkId', label: '订单号', minWidth: 180 }
const uploader: Column<IncomeRow> = { prop: 'goodsLxuName', label: '上传人', minWidth: 180 }
const paid: Column<IncomeRow> = { prop: 'payPrice', label: '实付金额', width: 120 }
const earned: Column<IncomeRow> = { label: '收益', slot: 'earned', width: 120, fixed: 'right' }
/**
 * A function, because the width differs: 280 in `total`, which has no time column, and 200
 * elsewhere.
 */
const sold = (minWidth: number): Column<IncomeRow> => ({ label: '收益详情', slot: 'sold', minWidth, align: 'left' })

/**
 * Statuses 0, 3 and 4 count as being withdrawn; any other, or none, as still waiting.
 */
const withdrawing = ({ status }: IncomeRow) => (status === 0 || status === 3 || status === 4 ? '提现中' : '待提现')

export const incomeColumns: Record<IncomeKind, Column<IncomeRow>[]> = {
  inTransitIncome: [sold(200), time, { ...order, width: 180 }, uploader, paid, earned],
  settlementIncome: [
    sold(200),
    time,
    order,
    uploader,
    paid,
    { label: '提现状态', width: 120, formatter: withdrawing },
    earned,
  ],
  total: [sold(280), order, uploader, paid, { prop: 'withdrawalNo', label: '提现单号', minWidth: 180 }, earned],
}
