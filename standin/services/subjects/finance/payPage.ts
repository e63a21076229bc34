/*
 * Shows a payment to whoever opens its address, and takes the choice to pay or to cancel. The GET
 * shows the state, the POST changes it and leads back to the GET. Once `paid` or `refused` is set,
 * the page has no buttons and another POST changes nothing.
 */
import { html } from 'hono/html'
import type { App } from '../../http/app'
import { phonePage } from '../../http/phonePage'
import type { World } from '../../world'
import { book } from './balance'
import type { Payment } from './records'

/** What a phone shows that has scanned a payment's code. Here any browser may open it. */
export function servePayments(app: App, world: World) {
  const { payments } = world

  app.get('/pay/:id', (c) => {
    const payment = payments.get(Number(c.req.param('id')))
    return payment ? c.html(pageOf(payment)) : c.notFound()
  })

  app.post('/pay/:id', async (c) => {
    const payment = payments.get(Number(c.req.param('id')))
    if (!payment) return c.notFound()
    const { choice } = await c.req.parseBody()
    // Pressed twice, it is still one payment.
    if (!payment.paid && !payment.refused) {
      const { id, userId, price, kind } = payment
      // The mark and the booking belong to one step, so that no recharge counts as paid without
      // its bill. A `play` is only marked; nothing is booked for it here.
      world.store.step(() => {
        payments.change(payment, choice === 'refuse' ? { refused: true } : { paid: true })
        if (choice !== 'refuse' && kind === 'recharge')
          book(world, userId, { type: 'pay_recharge', number: price, linkId: String(id) })
      })
    }
    // With 303 the browser follows by GET, so loading the page again doesn't send the choice
    // again.
    return c.redirect(c.req.path, 303)
  })
}

const pageOf = ({ price, kind, paid, refused }: Payment) =>
  phonePage(
    '支付',
    html`${kind === 'recharge' ? '账户充值' : '云浏览一次'}<strong>￥${price}</strong> ${
        paid
          ? html`<p>支付成功</p>`
          : refused
            ? html`<p>已取消支付</p>`
            : html`<form method="post">
                <button name="choice" value="pay">支付</button><button name="choice" value="refuse">取消</button>
              </form>`
      }`,
  )
