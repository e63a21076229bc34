/*
 * Moves an invoice on to its next status, for `SYSTEM_ADMIN` alone. Both functions check role and
 * present status before they change the record, so a step can't be taken twice.
 */
import { allowed, only } from '../../http/allowed'
import { refuse } from '../../http/answers'
import type { World } from '../../world'
import type { User } from '../account/records'
import type { Papers } from './records'

/**
 * The life of a wish for an invoice:
 *
 *     1 --approved--> 2 --written, with its files--> 4
 *     1 --refused--> 3
 */
const state = { asked: 1, approved: 2, refused: 3, done: 4 } as const

const what = '发票申请'

export function decide({ invoices }: World, me: User, id: number, passes: boolean, reason: string) {
  only(me, 'SYSTEM_ADMIN')
  const invoice = allowed(invoices.get(id), { what, from: [state.asked] })
  if (passes) return invoices.change(invoice, { status: state.approved })
  // Only a refusal needs a reason; one that comes with an approval is not kept.
  if (!reason) refuse('请输入驳回原因')
  // 200 still passes, 201 doesn't.
  if (reason.length > 200) refuse('驳回原因不能超过200个字')
  return invoices.change(invoice, { status: state.refused, reason })
}

export function handOut({ invoices }: World, me: User, id: number, papers: Papers) {
  only(me, 'SYSTEM_ADMIN')
  return invoices.change(allowed(invoices.get(id), { what, from: [state.approved] }), { papers, status: state.done })
}
