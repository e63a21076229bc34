import { expectedReceipt, leastDiscount, serviceCommission, serviceDiscount, tooCheap } from '#contract/quotes'
import type { AddPoints, QuotePrice, QuoteType } from '#contract/records/quote'
import { refuse } from '../../../http/answers'
import { soldAt } from '../../mall/prices'
import type { QuoteContent } from './quoteChanges'

const inFen = (yuan: number) => Number(yuan.toFixed(2))

/**
 * What follows from a quote's prices and points. The platform's suppliers name what they ask, and the points of all others
 * lie on top; elsewhere the retail price is named, and the shop's commission is taken from it.
 */
export function pricesFrom(type: QuoteType, points: AddPoints, entry: QuotePrice) {
  const { platformAddPoint = 0, smallAddPoint = 0 } = points
  const isOfPlatform = type === 1
  const asked = entry.price ?? 0
  const wholesalePrice = isOfPlatform
    ? inFen((entry.cost ?? 0) * (1 + platformAddPoint / 100))
    : expectedReceipt(asked, smallAddPoint)
  const price = isOfPlatform ? soldAt(wholesalePrice, points) : asked
  const grossMargin = price ? (price - wholesalePrice) / price : 0
  return {
    smallGrossAmount: isOfPlatform ? inFen(price - wholesalePrice) : serviceCommission(price, smallAddPoint),
    entry: { ...entry, wholesalePrice, price, grossMargin },
  }
}

export function checkDiscount({ attrValue: [entry] }: QuoteContent, serviceType?: number) {
  if (serviceDiscount(entry?.price, entry?.otPrice) < leastDiscount(serviceType)) refuse(tooCheap)
}
