/*
 * Answers users about their balance and bills, and starts payments for recharges and for play. A
 * payment is added here as unpaid, together with an address where it can be paid, and the client
 * then asks for it by its id until it shows as paid. Amounts of balances and bills go out as text
 * with two decimals.
 */
import * as v from 'valibot'
import type { BillRow } from '#contract/records/finance'
import { here } from '../../http/addresses'
import { allowed } from '../../http/allowed'
import { refuse } from '../../http/answers'
import { get, post } from '../../http/routes'
import { nothing, number, text } from '../../http/shapes'
import type { World } from '../../world'
import { settle } from '../cloud/bills'
import { balanceOf } from './balance'
import { payerOf } from './payOther'
import type { Payment } from './records'

/**
 * Ids follow the position: 50 stands third and has id 3. A price inserted in the middle would
 * shift the ids of those after it.
 */
const offers = [1, 10, 50, 100, 200, 500].map((price, index) => ({ id: index + 1, price }))

/** Balance, recharges and bills. */
export default function wallet(world: World) {
  const { payments, bills, users } = world

  const order = (userId: number, kind: Payment['kind'], price: number) => {
    const { id } = payments.add({ userId, kind, price, paid: false })
    // No phone can follow a code that leads to this computer.
    console.log(`To be paid in a browser: ${price} yuan at /pay/${id}`)
    return { id, codeUrl: `${here}/pay/${id}` }
  }
  // Refuses a payment of another user, so an id alone opens nothing.
  const own = (id: number, userId: number) =>
    allowed(payments.get(id), { what: '订单', by: (payment) => payment.userId === userId })

  return [
    get('/api/front/datahome/getUserYue', ({ me }) => {
      // Runs before the balance is read, so that the answer already reflects it.
      settle(world, me.id)
      return { nowMoney: balanceOf(world, me.id).toFixed(2) }
    }),
    get('/api/front/datahome/getUserAmountByUserId/:uid', (call) => {
      const payer = allowed(users.get(call.id('uid')), {
        what: '账户',
        // Users see their own balance and that of whoever pays for them. Without a payer the right
        // side is undefined, which equals no id.
        by: ({ id }) => id === call.me.id || id === payerOf(world, call.me.id)?.id,
      })
      return { nowMoney: balanceOf(world, payer.id).toFixed(2) }
    }),
    get('/api/front/recharge/index', () => ({ rechargeQuota: offers })),
    post('/api/front/recharge/pc/routine', v.object({ price: number, rechar_id: number }), ({ me, body }) => {
      // Id and price must belong together: id 3 with 50 passes, id 3 with 1 is refused. The price
      // charged is the offer's.
      const offer = offers.find(({ id, price }) => id === body.rechar_id && price === body.price)
      const { id, codeUrl } = order(me.id, 'recharge', offer?.price ?? refuse('充值金额无效'))
      return { orderId: id, codeUrl }
    }),
    get('/api/front/recharge/list', (call) => call.page([own(call.id('orderId'), call.me.id)])),
    get('/api/front/finance/bill/pageList', (call) => {
      const kinds = call.list('transactionType').map(Number)
      // Both filters are optional. With a type other than pay_order every bill that is not a
      // payment for an order is listed, and a bill without a transactionType counts as 0.
      const rows = bills.where(
        (bill) =>
          bill.userId === call.me.id &&
          // Money that comes back stands among the recharges.
          (!call.query.type || (bill.type === 'pay_order') === (call.query.type === 'pay_order')) &&
          (!kinds.length || kinds.includes(bill.transactionType ?? 0)),
      )
      // Bills are stored in the order they were added, so reversing puts the newest first.
      return call.page(rows.toReversed(), (bill): BillRow => ({ ...bill, number: bill.number.toFixed(2) }))
    }),

    post('/api/front/pay/paymentPlayGame', nothing, ({ me }) => {
      const { id, codeUrl } = order(me.id, 'play', 9.9)
      return { outTradeNo: String(id), jsConfig: { codeUrl } }
    }),
    post('/api/front/seahorse/findPayRecord', v.object({ outTradeNo: text }), ({ me, body }) => {
      const payment = own(Number(body.outTradeNo), me.id)
      // While the payment is open the answer is null.
      return payment.paid ? payment : null
    }),
  ]
}
