import type { QuotedProduct } from '#contract/records/quote'
import { allowed } from '../../../http/allowed'
import { found, refuse } from '../../../http/answers'
import { get, post } from '../../../http/routes'
import type { World } from '../../../world'
import type { User } from '../../account/records'
import { isRunning } from '../needs'
import { tellOfCorrection, tellOfQuotes } from '../news'
import { changed } from './quoteChanges'
import { type QuoteForm, quoteForm } from './quoteForm'
import { checkQuoteRights, quoteRoleOf } from './priceRights'
import { checkDiscount } from './quotePrices'
import { demandOf, maySee } from './quoteRights'
import { giveQuote, quoteTypeFor } from './quoting'
import { changeInProject } from '../wholesale'

const pointsOf = ({ platformAddPoint, smallAddPoint, guideAddPoint }: QuoteForm['own']) => ({
  platformAddPoint,
  smallAddPoint,
  guideAddPoint,
})

/** Quotes are given, shown and corrected. */
export default function quotes(world: World) {
  const { quotedProducts, products, demandLines, childDemands } = world
  const quoteOf = (product: { id: number }) =>
    world.quotes.find(({ productId, lineId }) => productId === product.id && Boolean(lineId))

  function give({ orgId = 0 }: User, form: QuoteForm) {
    const line = found(demandLines.get(form.lineId ?? 0), '需求物料')
    const demand = allowed(childDemands.get(line.childDemandId), { what: '需求', by: (child) => child.orgId === orgId })
    if (!isRunning(demand)) refuse('询价已结束，不能再报价')
    if (form.type !== quoteTypeFor(demand)) refuse('报价类型与需求不符')
    giveQuote(world, line, demand, orgId, form)
    tellOfQuotes(world, demand)
  }

  function change(me: User, known: QuotedProduct, form: QuoteForm) {
    const quote = allowed(quoteOf(known), { what: '报价', by: maySee(world, me) })
    const type = quote.quoteType
    const content = changed(world, type, known, form)
    checkQuoteRights(quoteRoleOf(world, me), type, known, content, quote.orgId === me.orgId)
    if (type === 7) checkDiscount(content, demandOf(world, quote)?.service?.serviceType)
    quotedProducts.add({ ...content, id: known.id })
    if (type === 1) tellOfCorrection(world, me, quote)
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
      const { id: productId = 0, own, inProject } = body
      const { projectId = 0, skuId = productId } = inProject ?? {}
      // Goods of the mall keep their points: those within the project change.
      if (products.get(productId)) changeInProject(world, me, { projectId, productId, skuId }, pointsOf(own))
      else change(me, found(quotedProducts.get(body.id ?? 0), '报价'), body)
    }),
  ]
}
