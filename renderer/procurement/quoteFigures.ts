import type { FindQuotation, QuoteProduct } from '#contract/records/sourcing'
import { addressesIn } from '@/core/values/lists'

/** What that many pieces cost at these prices each. One may be a text, of which the number counts that it begins with. */
export function totalOf(prices: unknown[], quantity: number) {
  const each = prices.reduce<number>((sum, price) => sum + (parseFloat(String(price)) || 0), 0)
  return (each * quantity).toFixed(2)
}

/** What a deal is worth: freight and installation count for each piece. */
export function estimateAmount({ productDetail, quantity }: Pick<FindQuotation, 'productDetail' | 'quantity'>) {
  if (!quantity || quantity < 0) return '--'
  const { freightAmount, installAmount } = productDetail?.storeProductExtend ?? {}
  return totalOf([productDetail?.attrValue?.[0]?.wholesalePrice, freightAmount, installAmount], quantity)
}

/** Each picture of a product once, the main one first. */
export const picturesOf = ({ image, sliderImage }: Partial<Pick<QuoteProduct, 'image' | 'sliderImage'>> = {}) => [
  ...new Set([image, ...addressesIn(sliderImage)].filter((url): url is string => Boolean(url))),
]
