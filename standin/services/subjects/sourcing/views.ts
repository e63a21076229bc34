import type { FindQuotation, FindRequirement, ReceivedDemand } from '#contract/records/sourcing'
import { timeText } from '../../times'
import type { World } from '../../world'
import { cents } from '../finance/balance'
import type { FindDemand, FindInquiry, FindQuote } from './records'

/** A quote's product has an id of its own. */
const firstProductId = 90_000
export const productIdOf = ({ id }: FindQuote) => firstProductId + id
export const quoteOfProduct = ({ findQuotes }: World, productId: number) => findQuotes.get(productId - firstProductId)

export const customerOf = ({ users }: World, { userId }: FindDemand) => users.get(userId)?.nickname ?? ''

/** Nobody can offer anything for it any more. */
export const isClosed = ({ quoteDeadline }: FindDemand) => Boolean(quoteDeadline && quoteDeadline < timeText())

/** As the shop sees it that looks for the goods. */
export function requirementView(world: World, demand: FindDemand): FindRequirement {
  const { description, pictures, ...terms } = demand
  return {
    ...terms,
    requirementDescription: description,
    searchImage: pictures[0],
    images: pictures.slice(1).join(','),
    nickname: customerOf(world, demand),
    isReceivedQuote: Boolean(world.findQuotes.find(({ demandId }) => demandId === demand.id)),
  }
}

/** The same as a factory sees it that was asked. */
export function receivedView(world: World, { id, orgId, demandId }: FindInquiry): ReceivedDemand {
  const demand = world.findDemands.get(demandId)!
  const { description, pictures, ...terms } = demand
  return {
    ...terms,
    id,
    requirementDetail: description,
    images: pictures.join(','),
    nickName: customerOf(world, demand),
    isQuoted: Boolean(world.findQuotes.find((quote) => quote.demandId === demandId && quote.orgId === orgId)),
  }
}

const amount = (value: number | string | undefined) => Number(value) || 0

/** What the factory asks for one piece. */
export const costOf = ({ product: { attrValue: [entry] = [] } }: FindQuote) => amount(entry?.cost)

/** What a customer pays for it: the factory's price with the commission of whoever found it. */
export const wholesalePriceOf = (quote: FindQuote) =>
  cents(costOf(quote) * (1 + (quote.product.brandAddPoint ?? 0) / 100))

/** What a quote comes to, brought and fitted. */
export function totalOf(quote: FindQuote, quantity: number) {
  const { freightAmount, installAmount } = quote.product.storeProductExtend ?? {}
  return cents((wholesalePriceOf(quote) + amount(freightAmount) + amount(installAmount)) * quantity)
}

export function quotationView(world: World, quote: FindQuote): FindQuotation {
  const { id, orgId, demandId, product, createTime, validityTime, delivered } = quote
  const demand = world.findDemands.get(demandId)!
  const [entry] = product.attrValue ?? []
  const productId = productIdOf(quote)
  return {
    id,
    requirementNo: demand.requirementNo,
    quantity: demand.quantity,
    supplierName: world.orgs.get(orgId)?.shortName ?? '',
    supplierOrgId: orgId,
    storeProductId: productId,
    storeProductName: product.storeName,
    createTime,
    validityTime,
    isDelivered: delivered,
    productDetail: {
      ...product,
      id: productId,
      attrValue: [{ ...entry, wholesalePrice: wholesalePriceOf(quote) }],
    },
  }
}
