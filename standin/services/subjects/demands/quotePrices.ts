import { maySet, type QuoteRole, type SetPrice } from '#contract/quoteRights'
import {
  alterPriceOf,
  expectedReceipt,
  isLocalQuote,
  leastDiscount,
  serviceCommission,
  serviceDiscount,
  tooCheap,
} from '#contract/quotes'
import type { AddPoints, QuotePrice, QuoteType } from '#contract/records/quote'
import { refuse } from '../../http/answers'
import type { World } from '../../world'
import type { User } from '../account/records'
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
  const price = isOfPlatform ? (alterPriceOf(wholesalePrice, points) ?? refuse('加点之和应小于 100')) : asked
  const suggestPrice = isOfPlatform ? entry.suggestPrice : price
  const grossMargin = price ? (price - wholesalePrice) / price : 0
  return {
    smallGrossAmount: isOfPlatform ? inFen(price - wholesalePrice) : serviceCommission(price, smallAddPoint),
    entry: { ...entry, wholesalePrice, price, suggestPrice, grossMargin },
  }
}

export function quoteRoleOf({ orgs }: World, { role, orgId }: User): QuoteRole {
  const type = orgs.get(orgId ?? 0)?.type
  return {
    isSmallAdmin: role === 'SMALL_ADMIN',
    isPartnerStore: type === 'HY_PARTNER_STORE',
    isProcurementStore: type === 'PROCURE_STORE',
  }
}

const names: Record<SetPrice, string> = {
  platformAddPoint: '平台加点',
  smallAddPoint: '小店加点',
  guideAddPoint: '引流佣金',
  price: '零售价',
  suggestPrice: '建议零售价',
  otPrice: '吊牌价',
}
type SetPrices = Partial<Record<SetPrice, number>>

/** What people have set of a quote's prices: the others only follow. */
function setPrices(type: QuoteType, { attrValue: [entry], ...points }: QuoteContent): SetPrices {
  const { platformAddPoint, smallAddPoint, guideAddPoint } = points
  const { price, suggestPrice, otPrice } = entry!
  return { platformAddPoint, smallAddPoint, guideAddPoint, otPrice, ...(type === 1 ? { suggestPrice } : { price }) }
}

/** Refuses prices and points that somebody else sets. */
export function checkRights(role: QuoteRole, type: QuoteType, before: SetPrices, after: SetPrices) {
  for (const price of Object.keys(after) as SetPrice[]) {
    // Shops correct what they were quoted nearby, whole but for the commission.
    const isShops = role.isSmallAdmin && isLocalQuote(type) && price !== 'smallAddPoint' && price !== 'guideAddPoint'
    if ((after[price] ?? 0) === (before[price] ?? 0) || maySet(role, type, price) || isShops) continue
    refuse(`您没有修改${names[price]}的权限`, 403)
  }
}

export const checkQuoteRights = (role: QuoteRole, type: QuoteType, before: QuoteContent, after: QuoteContent) =>
  checkRights(role, type, setPrices(type, before), setPrices(type, after))

export function checkDiscount({ attrValue: [entry] }: QuoteContent, serviceType?: number) {
  if (serviceDiscount(entry?.price, entry?.otPrice) < leastDiscount(serviceType)) refuse(tooCheap)
}
