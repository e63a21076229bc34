import type { Context } from 'hono'
import { html } from 'hono/html'
import { outgoing } from '../../http/addresses'
import { refuse, Refusal } from '../../http/answers'
import type { App } from '../../http/app'
import { type Markup, phonePage } from '../../http/phonePage'
import type { World } from '../../world'
import { customerPage, orderThrough } from './customer'
import type { Share } from './records'
import { quoteThrough, supplierPage } from './supplier'

/** What the codes of order links and inquiries open. Whoever does so acts for a customer or a supplier outside. */
export function serveLinks(app: App, world: World) {
  function serve(path: string, draw: (world: World, share: Share) => Markup, act: typeof orderThrough) {
    const shared = (c: Context) => world.shares.get(Number(c.req.query('id'))) ?? refuse('链接不存在')
    const told = (error: unknown) => {
      if (error instanceof Refusal) return html`<p>${error.message}</p>`
      throw error
    }
    /** What holds now, below what was refused. */
    function content(c: Context, refusal?: Markup) {
      try {
        return html`${refusal}${draw(world, shared(c))}`
      } catch (error) {
        return told(error)
      }
    }
    const page = async (c: Context, refusal?: Markup) =>
      c.html(outgoing(String(await phonePage('筑映', content(c, refusal))), new URL(c.req.url).origin))

    app.get(path, (c) => page(c))
    app.post(path, async (c) => {
      const form = await c.req.parseBody()
      try {
        world.store.step(() => act(world, shared(c), form))
        // Loaded again, the page sends nothing a second time.
        return c.redirect(c.req.url, 303)
      } catch (error) {
        return page(c, told(error))
      }
    })
  }
  serve('/mobile/subPackages/product_order/order', customerPage, orderThrough)
  for (const page of ['product_quote', 'localProduct_quote'])
    serve(`/mobile/subPackages/${page}/index`, supplierPage, quoteThrough)
}
