/*
 * Moves withdrawals from state to state and keeps the incomes they cover in step with them.
 * Applying marks each income with the withdrawal's id, a refusal takes that mark away, and a
 * payment marks the incomes as paid out. Each step checks the user and the present state before it
 * writes, and leaves an entry in the history.
 */
import { allowed, only } from '../../http/allowed'
import { refuse } from '../../http/answers'
import { timeText } from '../../times'
import type { World } from '../../world'
import type { User } from '../account/records'
import { cents, sumOf } from './balance'
import { incomeState } from './incomes'
import type { Income, Papers, WithdrawalRecord } from './records'

/**
 * The life of a withdrawal. With an invoice it begins at 6 and waits for that, without one at 3:
 *
 *     6 --invoice--> 3 --approved--> 4 --paid, with a voucher--> 5
 *                    3 --refused--> -1, and what it asked for is free again
 */
const state = { refused: -1, audit: 3, approved: 4, paid: 5, invoice: 6 } as const
/**
 * The states in which a withdrawal still holds its incomes without being paid. One of them is
 * enough to block a new application of the same source.
 */
const underWay: number[] = [state.audit, state.approved, state.invoice]

const least = 100
/** What the platform withholds where there is no invoice. */
const tax = 0.1
const operators = 'SYSTEM_ADMIN'

export const isToPay = ({ status }: WithdrawalRecord) => status === state.approved
/**
 * The price stays the gross amount and the tax is worked out when needed: 250 gives 25 for a
 * person and 0 for a company.
 */
export const taxOf = ({ type, price }: WithdrawalRecord) => (type === 'person' ? cents(price * tax) : 0)
/**
 * Id 42 becomes TX0000000042.
 */
export const withdrawalNumber = ({ id }: { id: number }) => `TX${String(id).padStart(10, '0')}`

/** What somebody has earned and can ask for now. */
export const isFree = (income: Income) => incomeState(income) === 'settled' && !income.withdrawalId

/** Materials and goods are withdrawn by themselves. */
export const runningOf = ({ withdrawals }: World, userId: number, source: WithdrawalRecord['sourceType']) =>
  withdrawals.find(
    ({ userId: owner, sourceType, status }) => owner === userId && sourceType === source && underWay.includes(status),
  )

function note({ withdrawalEntries }: World, { id: withdrawalId }: WithdrawalRecord, me: User, remark: string) {
  withdrawalEntries.add({ withdrawalId, userId: me.id, createTime: timeText(), remark })
}

/**
 * Leaves out what applyFor sets itself, such as owner, status and time.
 */
type Application = Pick<WithdrawalRecord, 'type' | 'payee' | 'mark' | 'incomeIds' | 'price' | 'sourceType'>

/** Asks for certain incomes, all of them and nothing else. */
export function applyFor(world: World, me: User, { incomeIds: ids, ...asked }: Application) {
  const { withdrawals, incomes } = world
  if (runningOf(world, me.id, asked.sourceType)) refuse('有进行中的提现申请时，不可再次提现')
  // Naming an income twice must not count it twice: [5, 5, 7] becomes [5, 7].
  const incomeIds = [...new Set(ids)]
  // Ids without an income vanish here, which the comparison of lengths below notices.
  const wanted = incomeIds.flatMap((id) => incomes.get(id) ?? [])
  // One income of another user, of another source or no longer free spoils the whole application.
  const areFree = wanted.every(
    (income) => income.userId === me.id && income.sourceType === asked.sourceType && isFree(income),
  )
  const sum = sumOf(wanted)
  // The price must be exactly the sum found now. If an income was added or refunded since the page
  // was loaded, the user has to look again.
  if (!areFree || wanted.length < incomeIds.length || sum !== asked.price) refuse('可提现收益已变化，请刷新后重新申请')
  // Exactly 100 passes. An empty list, for which every is true, ends at the latest here.
  if (sum < least) refuse('可提现金额满100元才可申请提现')
  const status = asked.type === 'company' ? state.invoice : state.audit
  const withdrawal = withdrawals.add({ ...asked, incomeIds, userId: me.id, createTime: timeText(), status })
  // Needs the new id, so the withdrawal is added first. From now on isFree is false for these
  // incomes.
  for (const income of wanted) incomes.change(income, { withdrawalId: withdrawal.id })
  note(world, withdrawal, me, '发起提现申请')
  return withdrawal
}

const what = '提现申请'

/** Its invoice sends it to the audit. */
export function handInInvoice(world: World, me: User, id: number, invoice: Papers) {
  const by = ({ userId }: WithdrawalRecord) => userId === me.id
  // Only the owner can do this, and only while the invoice is awaited, so it can't be replaced
  // once the audit has begun.
  const withdrawal = allowed(world.withdrawals.get(id), { what, by, from: [state.invoice] })
  note(world, withdrawal, me, '上传发票并提交审核')
  return world.withdrawals.change(withdrawal, { invoice, status: state.audit })
}

export function approve(world: World, me: User, id: number) {
  only(me, operators)
  // Being allowed only from the audit keeps a refused or paid withdrawal from being approved
  // again.
  const withdrawal = allowed(world.withdrawals.get(id), { what, from: [state.audit] })
  note(world, withdrawal, me, '审核通过')
  return world.withdrawals.change(withdrawal, { status: state.approved })
}

export function turnDown(world: World, me: User, id: number, failMsg: string) {
  const { withdrawals, incomes } = world
  only(me, operators)
  const withdrawal = allowed(withdrawals.get(id), { what, from: [state.audit] })
  // Both checks on the reason come before the first change, so a refused call leaves the incomes
  // taken.
  if (!failMsg) refuse('请输入驳回原因')
  if (failMsg.length > 120) refuse('驳回原因不能超过120个字')
  // Without the id the incomes are free again and can go into a new application.
  for (const income of covered(world, withdrawal)) incomes.change(income, { withdrawalId: undefined })
  note(world, withdrawal, me, `审核驳回：${failMsg}`)
  return withdrawals.change(withdrawal, { status: state.refused, failMsg })
}

/** The money has left: the voucher proves it. */
export function payOut(world: World, me: User, id: number, voucher: Papers) {
  const { withdrawals, incomes } = world
  only(me, operators)
  const withdrawal = allowed(withdrawals.get(id), { what, from: [state.approved] })
  // The incomes keep their withdrawalId as well, so they never count as free again.
  for (const income of covered(world, withdrawal)) incomes.change(income, { paidOut: true })
  note(world, withdrawal, me, '上传支付凭证，提现完成')
  return withdrawals.change(withdrawal, { voucher, status: state.paid, settleTime: timeText() })
}

/**
 * The list of ids survives a refusal, so a refused withdrawal still shows what it asked for, even
 * when a later one has those incomes.
 */
export const covered = ({ incomes }: World, { incomeIds }: WithdrawalRecord) =>
  incomeIds.flatMap((id) => incomes.get(id) ?? [])
