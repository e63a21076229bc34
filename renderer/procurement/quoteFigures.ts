import type { FindQuotation, QuoteProduct } from '#contract/records/sourcing'
import { addressesIn } from '@/core/values/lists'

/** The number that a value begins with; what isn't one counts as nothing. */
const amount = (value: unknown) => parseFloat(String(value)) || 0

/** What a deal is worth: freight and installation count for each piece. */
export function estimateAmount({ productDetail, quantity }: Pick<FindQuotation, 'productDetail' | 'quantity'>) {
  if (!quantity || quantity < 0) return '--'
  const { freightAmount, installAmount } = productDetail?.storeProductExtend ?? {}
  const each = amount(productDetail?.attrValue?.[0]?.wholesalePrice) + amount(freightAmount) + amount(installAmount)
  return (Math.round(each * quantity * 100) / 100).toFixed(2)
}

/** Each picture of a product once, the main one first. */
export const picturesOf = ({ image, sliderImage }: Partial<Pick<QuoteProduct, 'image' | 'sliderImage'>> = {}) => [
  ...new Set([image, ...addressesIn(sliderImage)].filter((url): url is string => Boolean(url))),
]
