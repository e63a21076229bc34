import { html } from 'hono/html'
import { orderTotals } from '#contract/quotes'
import { found, refuse } from '../../http/answers'
import type { World } from '../../world'
import { orderView } from '../orders/orders'
import { payOrder, placeOrder } from '../orders/placeOrder'
import type { Share } from './records'
import { sharedGoods, shareStatusOf } from './shareView'

const orderOf = ({ goodsOrders }: World, share: Share) =>
  goodsOrders.where(({ shareId }) => shareId === share.id).at(-1)

/** The customer orders what the link offers, and pays at once or later. */
export function orderThrough(world: World, share: Share, { choice }: Record<string, unknown>) {
  const customer = world.users.find(({ role, id }) => role === 'USERS' && id !== share.userId)
  // Pressed twice, it is still one order.
  const order = orderOf(world, share) ?? placeOrder(world, share, found(customer, '用户'))
  if (choice === 'pay') payOrder(world, order)
}

export function customerPage(world: World, share: Share) {
  if (share.shareType !== 3) refuse('链接不存在')
  const order = orderOf(world, share)
  if (!order && shareStatusOf(share) !== 1) refuse(share.waiting ? '该链接正在审核中' : '该链接已失效')
  const goods = sharedGoods(world, share)
  const lines = order
    ? order.orderInfoList.map(({ image, storeName, price, payNum }) => [image, storeName, price, payNum])
    : goods.map(({ quantity, storeProductResponse: { image, storeName, price } }) => [
        image,
        storeName,
        price,
        quantity,
      ])
  const { totalPrice, totalFreightAmount, totalInstallAmount } = orderTotals(goods)
  const postage = order?.payPostage ?? Number(totalFreightAmount) + Number(totalInstallAmount)
  return html`<h1>确认订单</h1>
    <ul>
      ${lines.map(
        ([image, name, price, count]) =>
          html`<li><img src="${image}" alt="" /><span>${name}</span>￥${price} x${count}</li>`,
      )}
    </ul>
    ${postage > 0 && html`<p>运费与安装费 ￥${postage}</p>`}
    <strong>￥${order?.payPrice ?? totalPrice}</strong>
    ${order && html`<p>${orderView(order).orderStatusMsg}</p>`}
    ${
      !order?.paid &&
      html`<form method="post">
        <button name="choice" value="pay">立即支付</button>
        ${!order && html`<button name="choice" value="order">稍后支付</button>`}
      </form>`
    }`
}
