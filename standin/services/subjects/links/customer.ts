/*
 * Shows a customer the page of an order link and takes the order that its form sends.
 * `customerPage` prints the order if there is one and otherwise the offer, and the form returns
 * the sum that was shown. `orderThrough` compares that sum with the order before anything is paid.
 * Both look the order up through `orderOf`, which also turns away links that nobody stands behind
 * any more.
 */
import { html } from 'hono/html'
import { found, refuse } from '../../http/answers'
import type { World } from '../../world'
import { orderView } from '../orders/orders'
import { checkSum, offeredOrder, payOrder, placeOrder } from '../orders/placeOrder'
import type { Share } from './records'
import { isOrphan, shareStatusOf } from './shareView'

function orderOf(world: World, share: Share) {
  const order = world.goodsOrders.where(({ shareId }) => shareId === share.id).at(-1)
  // Nobody would deliver what is paid now.
  if (!order?.paid && isOrphan(world, share)) refuse('该链接已失效')
  return order
}

/** The customer orders what the link offers, and pays at once or later. */
export function orderThrough(world: World, share: Share, { choice, price }: Record<string, unknown>) {
  // The page knows no login, so the first customer who isn't the sharer stands in for whoever
  // opened it.
  const customer = world.users.find(({ role, id }) => role === 'USERS' && id !== share.userId)
  // Pressed twice, it is still one order.
  const order = orderOf(world, share) ?? placeOrder(world, share, found(customer, '用户'))
  checkSum(order, price)
  // Every other choice leaves the order placed and unpaid.
  if (choice === 'pay') payOrder(world, order)
}

export function customerPage(world: World, share: Share) {
  if (share.shareType !== 3) refuse('链接不存在')
  const order = orderOf(world, share)
  const status = shareStatusOf(world, share)
  // Only a link without an order depends on its status: a customer who has ordered can still come
  // back to pay or look.
  if (!order && status !== 1) refuse(status === 3 ? '该链接正在审核中' : '该链接已失效')
  // Once ordered, the sums come from the order, so later changes of price no longer reach the
  // page.
  const { orderInfoList, payPostage = 0, payPrice } = order ?? offeredOrder(world, share)
  return html`<h1>确认订单</h1>
    <ul>
      ${orderInfoList.map(
        ({ image, storeName, price, payNum }) =>
          html`<li><img src="${image}" alt="" /><span>${storeName}</span>￥${price} x${payNum}</li>`,
      )}
    </ul>
    ${payPostage > 0 && html`<p>运费与安装费 ￥${payPostage}</p>`}
    <strong>￥${payPrice}</strong>
    ${order && html`<p>${orderView(order).orderStatusMsg}</p>`}
    ${
      !order?.paid &&
      html`<form method="post">
        <input type="hidden" name="price" value="${payPrice}" />
        <button name="choice" value="pay">立即支付</button>
        ${!order && html`<button name="choice" value="order">稍后支付</button>`}
      </form>`
    }`
}
