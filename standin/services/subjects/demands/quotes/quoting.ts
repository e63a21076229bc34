import * as v from 'valibot'
import type { QuoteType } from '#contract/records/quote'
import type { World } from '../../../world'
import { supplierUserOf } from '../../account/companies'
import { changed, type QuoteContent } from './quoteChanges'
import { supplierCard } from './quotedProducts'
import { type QuoteForm, quoteForm } from './quoteForm'
import { checkDiscount } from './quotePrices'
import type { ChildDemand, DemandLine } from '../records'

const blank: QuoteContent = { storeName: '', image: '', isShow: 1, attrValue: [{ id: 0, suk: '', cost: 0 }] }

/** What quotes for services begin with. */
const serviceProduct = ({ dictionary, quotedProducts }: World) =>
  quotedProducts.get(Number(dictionary.find(({ label }) => label === 'HJ_SERVICE_PRODUCT_ID')?.value))

/** The type that quotes for a demand are saved as. */
export const quoteTypeFor = ({ service }: ChildDemand): QuoteType => (service ? 7 : 4)

/** A supplier nearby, or a service provider, quotes for one line of a demand. */
export function giveQuote(world: World, line: DemandLine, demand: ChildDemand, orgId: number, form: QuoteForm) {
  const { quotedProducts, quotes, demands, needs } = world
  const quoteType = quoteTypeFor(demand)
  // What the platform and whoever refers customers get isn't the supplier's to say.
  const { platformAddPoint = 0, guideAddPoint = 0 } = (demand.service && serviceProduct(world)) || blank
  const known = { ...blank, supplierUser: supplierCard(world, orgId) }
  const own = { ...form.own, supplierId: supplierUserOf(world, orgId)?.id, platformAddPoint, guideAddPoint }
  const content = changed(world, quoteType, known, { ...form, own })
  if (demand.service) checkDiscount(content, demand.service.serviceType)

  const { id: productId } = quotedProducts.add(content)
  const skuId = 1_000_000 + productId
  quotedProducts.add({ ...content, id: productId, attrValue: [{ ...content.attrValue[0]!, id: skuId }] })
  return quotes.add({
    projectId: demands.get(demand.demandId)?.projectId ?? 0,
    productId,
    skuId,
    quoteType,
    quantity: needs.get(line.needId)?.purchaseQuantity || 1,
    deleteFlag: false,
    lineId: line.id,
    orgId,
    delivered: true,
  })
}

/** A provider quotes a service as it is offered to all, at a price of its own. */
export function quoteService(world: World, demand: ChildDemand, price: number) {
  const line = world.demandLines.find(({ childDemandId }) => childDemandId === demand.id)
  const offered = serviceProduct(world)
  if (!line || !offered) return
  const { attrValue, storeProductExtend, ...product } = offered
  const terms = { ...storeProductExtend, quoteNumber: 15, attachmentUrl: attrValue[0]?.image }
  const form = v.parse(quoteForm, {
    ...product,
    attrValue: [{ ...attrValue[0], price, suggestPrice: price }],
    storeProductExtend: terms,
  })
  giveQuote(world, line, demand, demand.orgId, form)
}
