/*
 * Serves one page per shop where a customer posts wishes, sees delivered quotes and pays for them.
 * A GET shows the page. A POST goes to buy or describe by the button pressed, then redirects to
 * the same path, or shows the page again under the message of a refusal.
 */
import { randomBytes } from 'node:crypto'
import { join } from 'node:path'
import { Readable } from 'node:stream'
import type { ReadableStream } from 'node:stream/web'
import { html } from 'hono/html'
import { tame } from '../../files/names'
import { keep } from '../../files/receive'
import { here, outgoing } from '../../http/addresses'
import { Refusal, refuse } from '../../http/answers'
import type { App } from '../../http/app'
import { phonePage } from '../../http/phonePage'
import { daysAgo } from '../../times'
import type { World } from '../../world'
import { orderView } from '../orders/orders'
import { checkSum } from '../orders/placeOrder'
import { isOnOffer, orderFound, publish } from './customer'
import type { FindQuote } from './records'
import { totalOf } from './views'

/** Where a customer describes goods for a shop to find, and orders those that it has found. Any browser may open it. */
export function serveCustomers(app: App, world: World) {
  const { findDemands, findQuotes, goodsOrders, users, orgs } = world
  // Looked up when a request needs it, so the routes can be set up before there is such a user.
  const customerOf = () => users.find(({ role }) => role === 'USERS') ?? refuse('用户不存在')
  const orderOf = ({ orderId = 0 }: FindQuote) => goodsOrders.get(orderId)

  /** What was paid for keeps its place: another offer there would get the second click. */
  function offer(quote: FindQuote, quantity: number) {
    const { storeName } = quote.product
    const order = orderOf(quote)
    if (order)
      return html`<button disabled>${storeName} ￥${order.payPrice} ${orderView(order).orderStatusMsg}</button>`
    // The price goes along in the form so that buy can hold it against the order: the quote may
    // have changed since the page was loaded.
    const price = totalOf(quote, quantity)
    return html`<form method="post" enctype="multipart/form-data">
      <input type="hidden" name="quote" value="${quote.id}" />
      <input type="hidden" name="price" value="${price}" />
      <button name="choice" value="pay">${storeName} ￥${price} 立即支付</button>
    </form>`
  }

  function page(shopId: number) {
    // Only this customer's demands to this shop are listed; under each stand the quotes that can
    // be ordered or already were.
    const demands = findDemands.where(({ orgId, userId }) => orgId === shopId && userId === customerOf().id)
    return html`<h1>帮我找货</h1>
      <form method="post" enctype="multipart/form-data">
        <p><input name="picture" type="file" accept="image/*" aria-label="图片" style="width: 100%" /></p>
        <p><input name="description" required placeholder="想找什么" aria-label="需求说明" style="width: 100%" /></p>
        <p>
          <input name="quantity" type="number" min="1" value="1" aria-label="数量" />
          <input name="price" type="number" min="0" step="0.01" placeholder="意向价格" aria-label="意向价格" />
        </p>
        <button name="choice" value="publish">发布需求</button>
      </form>
      <ul>
        ${demands.toReversed().map(({ id, description, pictures, quantity }) => {
          const quotes = findQuotes.where(
            (quote) => quote.demandId === id && (isOnOffer(quote) || Boolean(orderOf(quote))),
          )
          return html`<li><img src="${pictures[0] ?? ''}" alt="" /><span>${description} x${quantity}</span></li>
            ${quotes.map((quote) => offer(quote, quantity))}`
        })}
      </ul>`
  }

  async function store(picture: unknown) {
    // A form sent without choosing a file still has an empty File in this field, so the size is
    // looked at too.
    if (!(picture instanceof File) || !picture.size) return []
    if (!picture.type.startsWith('image/')) refuse('只能上传图片')
    // The random folder keeps two pictures of the same name apart, and the name itself is tamed
    // before it becomes part of a path.
    const key = `${randomBytes(6).toString('hex')}/${tame(picture.name)}`
    await keep(Readable.fromWeb(picture.stream() as ReadableStream), join(world.files, key))
    return [`${here}/files/${encodeURI(key)}`]
  }

  function buy(form: Record<string, unknown>) {
    // An order that already exists is used as it is; otherwise orderFound makes one. Either way
    // checkSum gets the order and the price that the button showed.
    const quote = findQuotes.get(Number(form.quote)) ?? refuse('报价不存在')
    // Pressed twice, it is still one order.
    world.store.step(() => checkSum(orderOf(quote) ?? orderFound(world, quote), form.price))
  }

  async function describe(orgId: number, form: Record<string, unknown>) {
    const description = typeof form.description === 'string' ? form.description.trim() : ''
    if (!description) refuse('请填写需求说明')
    // The upload is awaited before the step, whose callback is synchronous. In there the quantity
    // becomes a whole number of at least 1: 2.7 gives 2, while 0, -3 or plain words give 1. An
    // intended price of 0 counts as none, and the deadline lies fifteen days ahead.
    const pictures = await store(form.picture)
    world.store.step(() =>
      publish(world, {
        userId: customerOf().id,
        orgId,
        description,
        pictures,
        quantity: Math.max(1, Math.floor(Number(form.quantity)) || 1),
        intendedPrice: Number(form.price) || undefined,
        quoteDeadline: daysAgo(-15),
      }),
    )
  }

  // The forms name no action, so browsers post them back to this same path.
  app.on(['GET', 'POST'], '/mobile/find/:shop', async (c) => {
    const show = async (content: Parameters<typeof phonePage>[1]) =>
      c.html(outgoing(String(await phonePage('筑映', content)), new URL(c.req.url).origin))
    const shop = orgs.get(Number(c.req.param('shop')))
    if (!shop) return show(html`<p>店铺不存在</p>`)
    if (c.req.method === 'GET') return show(page(shop.id))
    const form = await c.req.parseBody()
    try {
      if (form.choice === 'pay') buy(form)
      else await describe(shop.id, form)
      // Loaded again, the page sends nothing a second time.
      return c.redirect(c.req.path, 303)
    } catch (error) {
      // Refusals become a message above the page; other errors go on to the app.
      if (!(error instanceof Refusal)) throw error
      return show(
        html`<p>${error.message}</p>
          ${page(shop.id)}`,
      )
    }
  })
}
