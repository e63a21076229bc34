import type { QuoteType } from '#contract/records/quote'
import type { World } from '../../../world'
import type { PricedProduct } from '../records'
import { brandNameOf } from './quoteBrands'
import type { QuoteForm } from './quoteForm'
import { pricesFrom } from './quotePrices'

export type QuoteContent = Omit<PricedProduct, 'id'>

/** A quote with what a form says of it: what the form leaves out stays, and prices follow from those that were set. */
export function changed(
  world: World,
  type: QuoteType,
  known: QuoteContent,
  { own, entry, extension }: QuoteForm,
): QuoteContent {
  const next = { ...known, ...own, buyType: type }
  const [before] = known.attrValue
  const suk = own.attr?.[0]?.attrValues ?? before!.suk
  const prices = pricesFrom(type, next, { ...before!, ...entry, suk })
  return {
    ...next,
    supplierBrandName: brandNameOf(world, next.supplierBrandId) ?? next.supplierBrandName,
    attrValue: [prices.entry],
    smallGrossAmount: prices.smallGrossAmount,
    storeProductExtend: { ...known.storeProductExtend, ...extension },
  }
}
