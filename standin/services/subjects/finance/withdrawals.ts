/*
 * Offers the routes by which users ask for their earnings and the platform decides and pays. The
 * routes check the shape of a request and who may see a record, then leave the steps themselves,
 * with their states, to the functions of withdrawing. What they read comes back as views, in which
 * numbers of money have become text with two decimals.
 */
import * as v from 'valibot'
import type { Withdrawal, WithdrawalStep, WithdrawnOrder } from '#contract/records/withdrawal'
import { allowed, only } from '../../http/allowed'
import { refuse } from '../../http/answers'
import { get, post } from '../../http/routes'
import { filled, id, none, number, text } from '../../http/shapes'
import type { World } from '../../world'
import { mentions } from '../../words'
import type { User } from '../account/records'
import { whole } from './papers'
import type { WithdrawalRecord } from './records'
import { applyFor, approve, covered, handInInvoice, payOut, runningOf, turnDown, withdrawalNumber } from './withdrawing'

/**
 * Turns a stored record into what the pages show. The payee's fields are spread into the top
 * level, and mark goes out under two names. For materials the order number is that of the first
 * income covered, though the withdrawal may cover more.
 */
function withdrawalView(world: World, record: WithdrawalRecord): Withdrawal {
  const { invoice, voucher, mark, price, type, payee, sourceType, incomeIds } = record
  const { createTime, status, failMsg, settleTime } = record
  return {
    id: record.id,
    withdrawalNo: withdrawalNumber(record),
    extractPrice: price.toFixed(2),
    withdrawalType: type,
    ...payee,
    mark,
    remark: mark,
    createTime,
    status,
    failMsg,
    settleTime,
    invoiceUrl: whole(invoice),
    invoiceName: invoice?.names,
    settleVoucherUrl: whole(voucher),
    settleVoucherName: voucher?.names,
    dataOrderId: sourceType === 21 ? world.incomes.get(incomeIds[0] ?? 0)?.orderId : '',
  }
}

/**
 * Takes the user first and returns the test on a record, the form in which allowed wants it.
 * Owners see their own withdrawals and administrators see all.
 */
const concerns =
  (me: User) =>
  ({ userId }: WithdrawalRecord) =>
    userId === me.id || me.role === 'SYSTEM_ADMIN'

/** Somebody's own withdrawals are found by what was sold, too. */
function wordsOf(world: World, record: WithdrawalRecord, isOwn: boolean) {
  const { realName, bankCode } = record.payee
  // The covered incomes are looked up only for the owner's list; the platform searches by number,
  // name and account.
  const sold = isOwn ? covered(world, record).flatMap(({ orderId, productName }) => [orderId, productName]) : []
  return [withdrawalNumber(record), realName, bankCode, ...sold]
}

/**
 * Only incomes of materials can be asked for here, and every field of the payee must be filled. A
 * missing mark becomes an empty text.
 */
const application = v.object({
  withdrawalType: v.picklist(['company', 'person']),
  extractBrokerageType: v.literal('material'),
  cardum: filled,
  name: filled,
  bankName: filled,
  mark: v.pipe(v.optional(text, ''), v.maxLength(200)),
  money: number,
  ids: filled,
})
/**
 * Every field but the id may be missing, as one route takes both invoices and vouchers and tells
 * them apart by what is there.
 */
const papers = v.object({
  id,
  invoiceUrl: none(filled),
  invoiceName: none(text),
  settleVoucherUrl: none(filled),
  settleVoucherName: none(text),
  status: none(number),
})

/** What users want paid out, and what the platform does with it. */
export default function family(world: World) {
  const { withdrawals, withdrawalEntries, users } = world
  const path = '/api/front/user/withdrawal'

  return [
    post('/api/front/extract/cash', application, ({ me, body }) => {
      const { withdrawalType: type, cardum: bankCode, name: realName, bankName, mark, money, ids } = body
      const payee = { realName, bankCode, bankName }
      // The ids come as one text: "12,15" becomes [12, 15].
      const incomeIds = ids.split(',').map(Number)
      applyFor(world, me, { sourceType: 21, type, payee, mark, price: money, incomeIds })
    }),
    get(`${path}/getUserExtractRuning`, ({ me }) => {
      const running = runningOf(world, me.id, 21)
      return running ? withdrawalView(world, running) : null
    }),
    get(`${path}/pageList`, (call) => {
      // Status '10' stands for any status and is also the default.
      const { uid, status = '10', keywords } = call.query
      // A uid asks for somebody's own list, its absence for the platform's list of all. So the
      // first must match the caller and the second needs an administrator.
      const isOwn = Boolean(uid)
      if (!isOwn) only(call.me, 'SYSTEM_ADMIN')
      else if (call.id('uid') !== call.me.id) refuse('只能查看本人的提现记录', 403)
      const rows = withdrawals.where(
        (record) =>
          (isOwn ? record.userId === call.me.id && record.sourceType === 21 : true) &&
          (status === '10' || String(record.status) === status) &&
          mentions(keywords, ...wordsOf(world, record, isOwn)),
      )
      // Times are compared as text. Those with equal times are ordered by id, so that paging stays
      // stable.
      const latestFirst = rows.toSorted((a, b) => b.createTime.localeCompare(a.createTime) || b.id - a.id)
      return call.page(latestFirst, (record) => withdrawalView(world, record))
    }),
    get(`${path}/getUserExtractDetail/:id`, (call) =>
      withdrawalView(world, allowed(withdrawals.get(call.id()), { what: '提现申请', by: concerns(call.me) })),
    ),
    get(`${path}/pageWithdrawOrderList`, (call) => {
      // The orders tell as much as the withdrawal itself, so the same check stands before them.
      const record = allowed(withdrawals.get(call.id('linkId')), { what: '提现申请', by: concerns(call.me) })
      return call.page(
        covered(world, record),
        ({ image, productName, cateName, createTime, orderId, payPrice, price }): WithdrawnOrder => ({
          image,
          productName,
          cateName,
          createTime,
          orderId,
          payPrice: payPrice.toFixed(2),
          brokeragePrice: price.toFixed(2),
        }),
      )
    }),
    get('/api/front/user/extract/record/list', (call) => {
      const record = allowed(withdrawals.get(call.id('extractId')), { what: '提现申请', by: concerns(call.me) })
      // The steps are stored as they happen; reversed and cut, the ten latest remain, newest
      // first.
      return withdrawalEntries
        .where(({ withdrawalId }) => withdrawalId === record.id)
        .toReversed()
        .slice(0, 10)
        .map(({ createTime, userId, remark }): WithdrawalStep => {
          // A step stays in the list with an empty name if its user can't be found.
          const createByName = users.get(userId)?.realName ?? ''
          return { withdrawalNo: withdrawalNumber(record), createTime, createByName, remark }
        })
    }),
    // "Pass" is sent as 1, which elsewhere would say that it is paid.
    post(
      `${path}/apply`,
      v.object({ id, status: v.pipe(number, v.picklist([1, -1])), backMessage: none(text) }),
      ({ me, body }) => {
        // The shape admits only 1 and -1, so the other branch is always a refusal. A missing
        // reason goes on as an empty text, which turnDown refuses.
        if (body.status === 1) approve(world, me, body.id)
        else turnDown(world, me, body.id, body.backMessage ?? '')
      },
    ),
    post(`${path}/update`, papers, ({ me, body }) => {
      const { invoiceUrl, invoiceName = '', settleVoucherUrl, settleVoucherName = '' } = body
      // The voucher goes first: if both files are sent, the invoice is ignored. The status in the
      // body isn't read, since the file alone decides the step.
      if (settleVoucherUrl) payOut(world, me, body.id, { urls: settleVoucherUrl, names: settleVoucherName })
      else if (invoiceUrl) handInInvoice(world, me, body.id, { urls: invoiceUrl, names: invoiceName })
      else refuse('请上传文件')
    }),
  ]
}
