// Front API: income, and the withdrawals that take it out.
import type { IncomeDetailRow, IncomeRow, IncomeTotals } from '#contract/records/income'
import type { GoodsOrder } from '#contract/records/order'
import type { Rows } from '#contract/records/rows'
import type { Withdrawal, WithdrawnOrder } from '#contract/records/withdrawal'
import type { Id } from '@/core/operation'
import { front } from './platform'

export const brokerageList = front.find<Rows<IncomeRow>>('/api/front/user/brokerage/list')
/** What a kind of income comes to, and the ids that make it up. */
export const getMyIncomeCateList = front.find<{ totalAmount: number | string; ids: number[] | string }>(
  '/api/front/user/brokerage/getMyIncomeCateList',
)
export const incomeSummary = front.get<IncomeTotals>('/api/front/income/summary')
export const incomeDetailList = front.get<Rows<IncomeDetailRow>>('/api/front/income/detailList')
export const orderDetail = front.get<GoodsOrder, [orderId: Id]>('/api/front/order/detail/{orderId}', {
  nulls: ['refundReasonTime'],
})

/** Withdrawals: those of the given `uid`, or all that an operator sees. */
export const withdrawalPageList = front.get<Rows<Withdrawal>>('/api/front/user/withdrawal/pageList')
export const getUserExtractDetail = front.get<Withdrawal, [id: Id]>(
  '/api/front/user/withdrawal/getUserExtractDetail/{id}',
)
/** The orders that a withdrawal covers. */
export const pageWithdrawOrderList = front.get<Rows<WithdrawnOrder>>('/api/front/user/withdrawal/pageWithdrawOrderList')
/** Passes a withdrawal or refuses it. */
export const withdrawalApply = front.post('/api/front/user/withdrawal/apply')
/** Answers with nothing unless one of the user's withdrawals is under way. */
export const getUserExtractRuning = front.get<unknown, []>('/api/front/user/withdrawal/getUserExtractRuning')
