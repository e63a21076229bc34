/*
 * Reports what the caller has earned by goods, as totals for each state and as a list for one
 * state. Both go through earned, so a total and its list rest on the same incomes. Amounts leave
 * as text with two decimals.
 */
import type { IncomeDetailRow, IncomeTotals } from '#contract/records/income'
import { get } from '../../http/routes'
import type { World } from '../../world'
import { mentions } from '../../words'
import type { User } from '../account/records'
import { cents, sumOf } from './balance'
import { incomeState } from './incomes'
import type { Income } from './records'

/** By the numbers that the lists ask for. */
const states = ['', 'inTransit', 'settled', 'withdrawn', 'refunded']

/** What shops and their advisers earn by goods that customers order. */
export default function goodsIncome(world: World) {
  const { incomes, goodsOrders } = world
  const earned = (me: User, state: string) =>
    incomes.where((income) => income.userId === me.id && income.sourceType === 11 && incomeState(income) === state)

  const view = ({ id, orderId, createTime, price, goods }: Income): IncomeDetailRow => {
    const { scene = '', productPrice = 0, payNum = 0, smallGrossAmount = 0 } = goods ?? {}
    // The product is rounded to cents before it becomes text: 0.1 times 3 is slightly more than
    // 0.3 in floating point, and is shown as 0.30.
    return {
      id,
      linkId: orderId,
      scene,
      userAddress: goodsOrders.find((order) => order.orderId === orderId)?.userAddress ?? '',
      createTime,
      productPrice: productPrice.toFixed(2),
      payNum,
      smallGrossAmount: cents(smallGrossAmount * payNum).toFixed(2),
      price: price.toFixed(2),
    }
  }
  return [
    get('/api/front/income/summary', ({ me }): IncomeTotals => {
      // Totals come out in the order of states, whose empty first place is skipped, so reordering
      // that list would swap the fields below. A state without incomes gives 0.00.
      const [, onWay, settled, withdrawn, refunded] = states.map((state) => sumOf(earned(me, state)).toFixed(2))
      return {
        onWayBrokerage: onWay!,
        settleBrokerage: settled!,
        withdrawalBrokerage: withdrawn!,
        drawbackMoney: refunded!,
      }
    }),
    get('/api/front/income/detailList', (call) => {
      const { linkId, type } = call.query
      // Type 2 selects settled. A type that is absent or out of range falls back to the empty
      // state, which is none of the four named ones.
      const rows = earned(call.me, states[Number(type)] ?? '').filter(({ orderId }) => mentions(linkId, orderId))
      return call.page(rows.toReversed(), view)
    }),
  ]
}
