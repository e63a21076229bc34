/*
 * Serves the store's requests to show a quoted product, give a quote and correct one. A new quote
 * passes through give, which settles the line, the demand and the type before anything is stored,
 * and then spreads the news. An update looks in the mall first: goods found there get new points,
 * while a quoted product goes to change, which works out the new content, checks it and then
 * stores it. Showing and correcting both use quoteOf to test who may see the quote.
 */
import { allowed } from '../../../http/allowed'
import { found, refuse } from '../../../http/answers'
import { get, post } from '../../../http/routes'
import type { World } from '../../../world'
import type { User } from '../../account/records'
import { seesLink } from '../../links/shareView'
import { isRunning } from '../needs'
import { tellOfCorrection, tellOfQuotes } from '../news'
import type { PricedProduct } from '../records'
import { changed } from './quoteChanges'
import { type QuoteForm, quoteForm } from './quoteForm'
import { checkQuoteRights, quoteRoleOf } from './priceRights'
import { checkDiscount } from './quotePrices'
import { demandOf, maySee } from './quoteRights'
import { giveQuote, quoteTypeFor } from './quoting'
import { changePoints } from '../wholesale'

const pointsOf = ({ platformAddPoint, smallAddPoint, guideAddPoint }: QuoteForm['own']) => ({
  platformAddPoint,
  smallAddPoint,
  guideAddPoint,
})

/** Quotes are given, shown and corrected. */
export default function quotes(world: World) {
  const { quotedProducts, products, demandLines, childDemands, shares } = world

  /** The quote behind a product, if the caller may see it. What a link has reviewed is no longer its store's. */
  function quoteOf(me: User, { id, attrValue: [entry] }: PricedProduct) {
    // Product and quote meet in the sku id of the first entry: giveQuote gives product 80001 the
    // sku 1080001. Wholesale goods in a cart have no lineId, so they don't match.
    const quote = world.quotes.find(({ skuId, lineId }) => skuId === entry?.id && Boolean(lineId))
    const link = shares.find(({ goods }) => Boolean(goods?.some(({ reviewedId }) => reviewedId === id)))
    const isSeen = link ? () => seesLink(world, me)(link) : maySee(world, me)
    return quote && allowed(quote, { what: '报价', by: isSeen })
  }

  function give({ orgId = 0 }: User, form: QuoteForm) {
    const line = found(demandLines.get(form.lineId ?? 0), '需求物料')
    const demand = allowed(childDemands.get(line.childDemandId), { what: '需求', by: (child) => child.orgId === orgId })
    if (!isRunning(demand)) refuse('询价已结束，不能再报价')
    // A demand with a service takes type 7 and any other takes type 4, so type 1 is refused here
    // either way.
    if (form.type !== quoteTypeFor(demand)) refuse('报价类型与需求不符')
    giveQuote(world, line, demand, orgId, form)
    tellOfQuotes(world, demand)
  }

  function change(me: User, known: PricedProduct, form: QuoteForm) {
    const quote = found(quoteOf(me, known), '报价')
    const type = quote.quoteType
    const content = changed(world, type, known, form)
    checkQuoteRights(quoteRoleOf(world, me), type, known, content, quote.orgId === me.orgId)
    if (type === 7) checkDiscount(content, demandOf(world, quote)?.service?.serviceType)
    // The known id is kept because the quote refers to the product by it.
    quotedProducts.add({ ...content, id: known.id })
    if (type === 1) tellOfCorrection(world, me, quote)
  }

  return [
    get('/api/front/store/inquiry/product/info/:id', (call): PricedProduct => {
      const product = found(quotedProducts.get(call.id()), '报价')
      quoteOf(call.me, product)
      return product
    }),
    post('/api/front/store/inquiry/product/save', quoteForm, ({ me, body }) => give(me, body)),
    post('/api/front/store/inquiry/product/update', quoteForm, ({ me, body }) => {
      const goods = products.get(body.id ?? 0)
      // Mall goods take over the three points alone; the rest of the form is dropped.
      if (goods) changePoints(world, me, goods, pointsOf(body.own))
      else change(me, found(quotedProducts.get(body.id ?? 0), '报价'), body)
    }),
  ]
}
