import type { AddPoints, OrderTotals, QuotedGoods, QuotedProduct, QuoteLogistics, QuoteType } from './records/quote'
import type { ShareRecord } from './records/share'

/**
 * What quoted goods cost, told alike by pages and services. Several of these formulas look alike and differ at their
 * edges by a fen or a tenth, which users see: each keeps its own steps, in their order.
 */

export const quoteTypeNames: Record<QuoteType, string> = {
  1: '平台询价商品',
  2: '本地询价商品',
  3: '本地询价商品',
  4: '本地询价商品',
  5: '直营批发商品',
  6: '好物批发商品',
  7: '绘境服务商品',
}

export const isLocalQuote = (type: QuoteType) => type === 2 || type === 3 || type === 4
export const isWholesale = (type: QuoteType) => type === 5 || type === 6

/** A filter names all local quotes by the first of their types. */
export const withLocalTypes = (types: QuoteType[]): QuoteType[] => (types.includes(2) ? [...types, 3, 4] : types)

/** Goods of one order link: local ones only go with others of their very type. */
export const fitOneLink = (types: QuoteType[]) => new Set(types).size < 2 || !types.some(isLocalQuote)

/** Prices and points are numbers from the services, texts from an input. */
type Amount = number | string | null | undefined
const amount = (value: Amount, otherwise = 0) => Number(value) || otherwise

/** One piece, without what it costs to bring and to fit it. */
export function unitPrice({
  quoteType,
  storeProductResponse: product,
}: Pick<QuotedGoods, 'quoteType' | 'storeProductResponse'>) {
  if (isWholesale(quoteType)) return product.storeProductAlterPrice?.alterPrice ?? 0
  return product.attrValue?.[0]?.price ?? 0
}

/** What the product itself tells of a field, else what the project's price record tells. */
export const logisticsOf = <Field extends keyof QuoteLogistics>(product: QuotedProduct, field: Field) =>
  (product.storeProductExtend?.[field] || product.storeProductAlterPrice?.[field]) as QuoteLogistics[Field]

/** 0 days are an answer, too: in stock. */
export const supplyDayOf = ({ storeProductExtend, storeProductAlterPrice }: QuotedProduct) =>
  storeProductExtend?.supplyDay ?? storeProductAlterPrice?.supplyDay

/** What quoted goods come to within a project, brought and fitted. */
export function subtotalOf(goods: Pick<QuotedGoods, 'quoteType' | 'quantity' | 'storeProductResponse'>) {
  const { storeProductResponse: product, quantity = 1 } = goods
  const further = amount(logisticsOf(product, 'freightAmount')) + amount(logisticsOf(product, 'installAmount'))
  return Number(((amount(unitPrice(goods)) + further) * quantity).toFixed(2))
}

/** Taken out of the cart, or no longer sold. */
export const isGone = ({ deleteFlag, storeProductResponse }: QuotedGoods) =>
  deleteFlag || storeProductResponse.isShow !== 1

/** What an order link offers, with its unit prices set. */
export const linkedGoods = ({ businessRelResponseList: goods = [] }: ShareRecord) =>
  goods.map(({ storeProductResponse, quoteTypeStatus: quoteType, quantity }) => ({
    quantity,
    storeProductResponse: { ...storeProductResponse, price: unitPrice({ quoteType, storeProductResponse }) },
  }))

/** What an order of products comes to whose unit price is set. */
export function orderTotals(goods: { quantity?: number; storeProductResponse: QuotedProduct }[]): OrderTotals {
  const sum = (price: (product: QuotedProduct) => Amount) =>
    (
      goods.reduce(
        (total, { quantity = 1, storeProductResponse }) => total + 100 * amount(price(storeProductResponse)) * quantity,
        0,
      ) / 100
    ).toFixed(2)
  const totalGoodPrice = sum(({ price }) => price)
  const totalFreightAmount = sum((product) => logisticsOf(product, 'freightAmount'))
  const totalInstallAmount = sum((product) => logisticsOf(product, 'installAmount'))
  const all = Number(totalGoodPrice) + Number(totalFreightAmount) + Number(totalInstallAmount)
  return {
    totalQuantity: goods.reduce((total, { quantity = 1 }) => total + quantity, 0),
    totalGoodPrice,
    totalFreightAmount,
    totalInstallAmount,
    totalPrice: Number(all.toFixed(2)),
  }
}

/** What wholesale goods are sold at within a project: whole yuan. Points of 100 and more leave no price. */
export function alterPriceOf(wholesalePrice: Amount, { smallAddPoint, localAddPoint }: AddPoints) {
  const left = (100 - (amount(smallAddPoint) + amount(localAddPoint))) / 100
  return left > 0 && amount(wholesalePrice) > 0 ? Math.ceil(amount(wholesalePrice) / left) : undefined
}

/** A service's discount in tenths of the tag price. */
export const serviceDiscount = (price: Amount, tagPrice: Amount) =>
  Math.floor((amount(price) / amount(tagPrice, 1)) * 10 * 10) / 10

/** The lowest discount that a service may be offered at: `serviceType` 1 is for businesses, all others for consumers. */
export const leastDiscount = (serviceType?: number) => (serviceType === 1 ? 7 : 8)

export const tooCheap = 'B端折扣不能低于7折扣，C端折扣不能低于8折'

/** The discount that a customer reads on an order. */
export const orderDiscount = (price: Amount, tagPrice: Amount) =>
  Math.floor((amount(price) / amount(tagPrice, 1)) * 100) / 10

/** A shop's commission on a service, in yuan. */
export const serviceCommission = (price: Amount, smallAddPoint: Amount) =>
  Math.floor(amount(price) * (amount(smallAddPoint) / 100) * 100) / 100

/** What a procurement store receives for a quote. */
export const expectedReceipt = (price: Amount, smallAddPoint: Amount) =>
  Math.floor(amount(price) * ((100 - amount(smallAddPoint)) / 100) * 100) / 100

export type ServicePoints = Pick<QuotedProduct, 'platformAddPoint' | 'smallAddPoint' | 'guideAddPoint'>

/** The points that stay with others, of each 100 yuan. Businesses pay the referral commission themselves. */
export function pointsKept(
  { platformAddPoint, smallAddPoint, guideAddPoint = 0 }: ServicePoints,
  serviceType?: number,
) {
  const kept = Number(platformAddPoint) - Number(smallAddPoint) - (serviceType === 1 ? guideAddPoint : 0)
  // Nothing is known to stay with others while a point is missing.
  return kept || 0
}

/** What a service provider receives, after the points that stay with others. */
export const serviceReceipt = (price: Amount, points: Amount) =>
  Math.floor(((amount(price) * (100 - amount(points))) / 100) * 100) / 100

/** A shop's commission on a local quote, in percent: without what whoever referred the customer gets. */
export const localCommissionRate = ({
  smallAddPoint,
  guideAddPoint,
}: Pick<QuotedProduct, 'smallAddPoint' | 'guideAddPoint'>) =>
  Math.floor(100 * (amount(smallAddPoint) - amount(guideAddPoint))) / 100

/** A half is rounded upward. `toFixed` alone would take a negative one down. */
export function marginText(grossMargin: Amount) {
  const percent = 100 * amount(grossMargin)
  return `${(percent < 0 ? Math.round(100 * percent) / 100 : percent).toFixed(2)}%`
}
