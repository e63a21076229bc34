import type { QuoteType } from '#contract/records/quote'
import type { World } from '../../../world'
import type { PricedProduct } from '../records'
import { brandNameOf } from './quoteBrands'
import type { QuoteForm } from './quoteForm'
import { pricesFrom } from './quotePrices'

export type QuoteContent = Omit<PricedProduct, 'id'>

/**
 * A quote as a form tells it, and the prices that follow. Of the known one, only what the services know by themselves
 * stays.
 */
export function changed(
  world: World,
  type: QuoteType,
  { isShow, supplierUser, supplierBrandName, attrValue: [known] }: QuoteContent,
  { own, entry, extension }: QuoteForm,
): QuoteContent {
  const suk = own.attr?.[0]?.attrValues ?? ''
  const prices = pricesFrom(type, own, { ...entry, id: known!.id, suk })
  return {
    ...own,
    buyType: type,
    isShow,
    supplierUser,
    supplierBrandName: brandNameOf(world, own.supplierBrandId) ?? supplierBrandName,
    attrValue: [prices.entry],
    smallGrossAmount: prices.smallGrossAmount,
    storeProductExtend: extension,
  }
}
