/*
 * Serves the routes by which quotes are read, given and corrected. Saving goes through give, which
 * ties a new quote to the material and child demand it answers. An update takes one of two ways:
 * an id known among the mall's products changes points within a project, any other must be a
 * quoted product and is rewritten by change. Both ways check the caller's rights before they
 * write.
 */
import { isLocalQuote } from '#contract/quotes'
import type { QuotedProduct } from '#contract/records/quote'
import { allowed } from '../../http/allowed'
import { found, refuse } from '../../http/answers'
import { get, post } from '../../http/routes'
import type { World } from '../../world'
import type { User } from '../account/records'
import { changeProjectPrice } from '../mall/prices'
import type { Product } from '../mall/records'
import { projectOf } from '../projects/owned'
import { isRunning } from './needs'
import { changed } from './quoteChanges'
import { wholesaleProduct } from './quotedProducts'
import { type QuoteForm, quoteForm } from './quoteForm'
import { checkDiscount, checkQuoteRights, checkRights, quoteRoleOf } from './quotePrices'
import { demandOf, maySee } from './quoteRights'
import { giveQuote, quoteTypeFor } from './quoting'

/** Quotes are given, shown and corrected. */
export default function quotes(world: World) {
  const { quotedProducts, products, demandLines, childDemands } = world
  // Quotes of the same product that have no line are passed over: what counts here is the one that
  // answers a demand.
  const quoteOf = (product: { id: number }) =>
    world.quotes.find(({ productId, lineId }) => productId === product.id && Boolean(lineId))

  function give({ orgId = 0 }: User, form: QuoteForm) {
    const line = found(demandLines.get(form.lineId ?? 0), '需求物料')
    const demand = allowed(childDemands.get(line.childDemandId), { what: '需求', by: (child) => child.orgId === orgId })
    if (!isRunning(demand)) refuse('询价已结束，不能再报价')
    // The type follows from the demand; the form can only confirm it.
    if (form.type !== quoteTypeFor(demand)) refuse('报价类型与需求不符')
    giveQuote(world, line, demand, orgId, form)
  }

  function change(me: User, known: QuotedProduct, form: QuoteForm) {
    const quote = allowed(quoteOf(known), { what: '报价', by: maySee(world, me) })
    // A local quote may turn into type 4; any other type that a form names is ignored and the
    // quote keeps its own.
    const type = isLocalQuote(quote.quoteType) && form.type === 4 ? 4 : quote.quoteType
    const content = changed(world, type, known, form)
    if (quote.orgId !== me.orgId) checkQuoteRights(quoteRoleOf(world, me), type, known, content)
    if (type === 7) checkDiscount(content, demandOf(world, quote)?.service?.serviceType)
    // Written only after the checks, and under the old id, so that the quote's productId still
    // leads here.
    quotedProducts.add({ ...content, id: known.id })
    if (type !== quote.quoteType) world.quotes.change(quote, { quoteType: type })
  }

  /** Goods of the mall keep their points: those within the project change. */
  function changeInProject(me: User, product: Product, { own, inProject }: QuoteForm) {
    const { projectId = 0, skuId = product.id } = inProject ?? {}
    projectOf(world, projectId, me)
    const { platformAddPoint, smallAddPoint, guideAddPoint } = own
    // Just these three points are passed on: a price sent along is dropped.
    const points = { platformAddPoint, smallAddPoint, guideAddPoint }
    const before = wholesaleProduct(world, projectId, product, skuId)
    checkRights(quoteRoleOf(world, me), product.buyType === 2 ? 5 : 6, before, points)
    changeProjectPrice(world, projectId, product, skuId, points)
  }

  return [
    get('/api/front/store/inquiry/product/info/:id', (call): QuotedProduct => {
      const product = found(quotedProducts.get(call.id()), '报价')
      const quote = quoteOf(product)
      if (quote) allowed(quote, { what: '报价', by: maySee(world, call.me) })
      return product
    }),
    post('/api/front/store/inquiry/product/save', quoteForm, ({ me, body }) => give(me, body)),
    post('/api/front/store/inquiry/product/update', quoteForm, ({ me, body }) => {
      const ofMall = products.get(body.id ?? 0)
      if (ofMall) changeInProject(me, ofMall, body)
      else change(me, found(quotedProducts.get(body.id ?? 0), '报价'), body)
    }),
  ]
}
