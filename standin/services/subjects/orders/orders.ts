/*
 * Serves one goods order to those it concerns. The order is found by its `orderId`, checked
 * against the caller by `concerns`, and shaped by `orderView`, which adds a status text.
 */
import type { GoodsOrder } from '#contract/records/order'
import { allowed } from '../../http/allowed'
import { get } from '../../http/routes'
import type { World } from '../../world'
import type { User } from '../account/records'
import { seesLink } from '../links/shareView'
import type { OrderRecord } from './records'

const steps = ['待发货', '待收货', '待评价', '已完成']
const refunds = ['', '退款审核中', '已退款', '商家拒绝退款']

export function orderView(order: OrderRecord): GoodsOrder {
  // Earnings are split off here so that they do not reach whoever asks for the order.
  const { earnings: _, ...shown } = order
  const { paid, status, refundStatus, refundReasonTime = null } = shown
  // A refund's text goes before the rest; `refundStatus` 0 has an empty one and falls through.
  // Paid with status 1 then reads 待收货, unpaid reads 待付款.
  return {
    ...shown,
    refundReasonTime,
    orderStatusMsg: refunds[refundStatus] || (paid ? (steps[status] ?? '') : '待付款'),
  }
}

/** Customer, shop, whoever sees its link or advises in their group, and the platform. */
const concerns =
  (world: World, me: User) =>
  ({ userId, orgId, groupId, shareId }: OrderRecord) => {
    const link = world.shares.get(shareId ?? 0)
    // Without the check for undefined, an order with no shop would be open to all users with no
    // organisation.
    return (
      userId === me.id ||
      (orgId !== undefined && orgId === me.orgId) ||
      Boolean(link && seesLink(world, me)(link)) ||
      Boolean(world.groups.get(groupId ?? 0)?.memberIds.includes(me.id)) ||
      me.role === 'SYSTEM_ADMIN'
    )
  }

/** Goods that customers have ordered. */
export default (world: World) => [
  get('/api/front/order/detail/:orderId', (call) =>
    orderView(
      allowed(
        world.goodsOrders.find(({ orderId }) => orderId === call.text('orderId')),
        { what: '订单', by: concerns(world, call.me) },
      ),
    ),
  ),
]
