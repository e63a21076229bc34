/*
 * Gives most open order links one order each, in varying stages from unpaid to refunded. Orders go
 * through placeOrder and payOrder as a customer's would, so their sums and incomes come from the
 * same code. Afterwards the order and its incomes are backdated, and one withdrawal is entered for
 * the shop.
 */
import type { GoodsOrder } from '#contract/records/order'
import { daysAgo } from '../../times'
import type { World } from '../../world'
import { shareStatusOf } from '../links/shareView'
import { seedWithdrawal } from '../finance/seedSales'
import { payOrder, placeOrder, settledAfter } from './placeOrder'

export const after = ['links', 'chat', 'finance']

/** How far the orders of links have come. */
const states: Partial<GoodsOrder>[] = [
  {},
  { status: 0 },
  { status: 1, deliveryType: 'express', deliveryName: '顺丰速运', deliveryId: 'SF1402266718034' },
  { status: 2, deliveryType: 'send', deliveryName: '赵师傅', deliveryId: '13700001122' },
  { status: 3, deliveryType: 'express', deliveryName: '德邦快递', deliveryId: 'DPK210558813402' },
  { status: 1, refundStatus: 1, refundReasonWap: '尺寸不合适', refundReasonWapExplain: '比客厅预留的位置宽了 10 厘米' },
  { status: 2, refundStatus: 2, refundReasonWap: '与描述不符', refundReasonWapExplain: '颜色偏深' },
  { status: 2, refundStatus: 3, refundReasonWap: '不想要了', refundReason: '定制商品已开始生产，无法退款' },
]

export function seed(world: World) {
  const { shares, users, goodsOrders, incomes } = world
  const customers = users.where(({ role }) => role === 'USERS')
  const open = shares.where((share) => share.shareType === 3 && shareStatusOf(world, share) === 1)
  // The last two open links stay without an order; with two or fewer, nothing is placed.
  for (const [index, share] of open.slice(0, -2).entries()) {
    const customer = customers[index % customers.length]
    const state = states[index % states.length] ?? {}
    if (!customer || !share.goods?.length) continue
    const placed = placeOrder(world, share, customer)
    // An empty state leaves the order unpaid, so it has no incomes; `{ status: 0 }` has a key and
    // goes on to be paid.
    if (!Object.keys(state).length) continue
    const age = 20 - index
    // Paying comes first: it adds the incomes and stamps the present time, which the dates here
    // then replace.
    goodsOrders.change(payOrder(world, placed), {
      ...state,
      mark: index % 3 ? '' : '请在周末送货',
      createTime: daysAgo(age),
      payTime: daysAgo(age),
      deliverTime: state.status ? daysAgo(age - 2) : '',
      refundReasonTime: state.refundStatus ? daysAgo(age - 5) : undefined,
    })
    // Below status 2 an income keeps the far-off time that payOrder gave it. At index 3 the age is
    // 17: delivered 15 days ago, settled 5 days ago.
    for (const income of incomes.where(({ orderId }) => orderId === placed.orderId)) {
      incomes.change(income, {
        createTime: daysAgo(age),
        settlesAt: (state.status ?? 0) < 2 ? income.settlesAt : settledAfter(Date.now() - (age - 2) * 86_400_000),
        refunded: state.refundStatus === 2,
      })
    }
  }
  // The shop has had some of it paid out.
  const shop = users.find(({ role }) => role === 'SMALL_ADMIN')
  if (shop) seedWithdrawal(world, shop, 11, 'company paid', 2)
}
