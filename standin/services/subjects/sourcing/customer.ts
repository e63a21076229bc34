/*
 * Turns a customer's wish into a demand and an accepted quote into a paid order. publish stores
 * the demand with a delivery address and a number. Once a quote for it is delivered, isOnOffer
 * says whether it can still be ordered, and orderFound enters the order, ties it to the quote and
 * pays. The shop's share is worked out on the way and goes into the order as earnings.
 */
import { refuse } from '../../http/answers'
import { timeText } from '../../times'
import type { World } from '../../world'
import { supplierUserOf } from '../account/companies'
import { phoneOf } from '../account/views'
import { cents } from '../finance/balance'
import { enterOrder, payOrder } from '../orders/placeOrder'
import type { Earning } from '../orders/records'
import type { FindDemand, FindQuote } from './records'
import { costOf, productIdOf, totalOf, wholesalePriceOf } from './views'

/** What customers do, who have no workbench: they describe goods, and order what was found. */

type Described = Pick<
  FindDemand,
  'userId' | 'orgId' | 'description' | 'pictures' | 'quantity' | 'intendedPrice' | 'quoteDeadline'
>

/** Goods are brought to where the customer has things delivered. */
export function publish(world: World, described: Described, createTime = timeText()) {
  const address = world.addresses.find(({ userId }) => userId === described.userId) ?? world.addresses.all()[0]
  const demand = world.findDemands.add({
    ...described,
    deliveryProvince: address?.province,
    deliveryCity: address?.city,
    deliveryDistrict: address?.district,
    deliveryDetail: address?.detail,
    requirementNo: '',
    createTime,
    status: 1,
  })
  // The number needs the id, so it is written after the demand is stored: XQ, the day without
  // dashes, and the id padded to four digits. Id 7 becomes 0007, and 12345 stays whole.
  const requirementNo = `XQ${createTime.slice(0, 10).replaceAll('-', '')}${String(demand.id).padStart(4, '0')}`
  return world.findDemands.change(demand, { requirementNo })
}

/**
 * Times are compared as text, so both need the same layout. A quote whose validity ends this very
 * moment is no longer on offer.
 */
export const isOnOffer = ({ delivered, validityTime, orderId }: FindQuote) =>
  delivered && !orderId && validityTime > timeText()

/** The shop that found them keeps of their price what the factory doesn't ask for. */
function earningsOf(world: World, quote: FindQuote, { orgId, quantity }: FindDemand): Earning[] {
  const { storeName, image, supplierBrandName = '' } = quote.product
  const price = wholesalePriceOf(quote)
  // With a price of 120, a cost of 100 and a quantity of 3, each is 20, and the line shows 360
  // paid and 60 earned. Without a difference there is no line.
  const each = cents(price - costOf(quote))
  const shop = supplierUserOf(world, orgId)
  if (!shop || !each) return []
  return [
    {
      userId: shop.id,
      sourceType: 11,
      goodsId: productIdOf(quote),
      productName: storeName,
      cateName: '',
      image,
      goodsLxuName: supplierBrandName,
      payPrice: cents(price * quantity),
      price: cents(each * quantity),
      goods: { scene: 'AI找货', productPrice: price, payNum: quantity, smallGrossAmount: each },
    },
  ]
}

/** Orders what was quoted, and pays for it. */
export function orderFound(world: World, quote: FindQuote) {
  const demand = world.findDemands.get(quote.demandId)
  if (!demand || !isOnOffer(quote)) return refuse('该报价已失效')
  const { product } = quote
  const { deliveryProvince = '', deliveryCity = '', deliveryDistrict = '', deliveryDetail = '' } = demand
  const customer = world.users.get(demand.userId)
  const price = wholesalePriceOf(quote)
  // The quote's total may hold more than the goods, and the difference is entered as postage: 380
  // in all for goods of 360 leaves 20.
  const payPrice = totalOf(quote, demand.quantity)
  const proTotalPrice = cents(price * demand.quantity)
  const order = enterOrder(world, quote.id, {
    aiFind: true,
    earnings: earningsOf(world, quote, demand),
    userId: demand.userId,
    orgId: demand.orgId,
    realName: customer?.realName ?? '',
    userPhone: phoneOf(world, customer),
    userAddress: deliveryProvince + deliveryCity + deliveryDistrict + deliveryDetail,
    payPrice,
    proTotalPrice,
    payPostage: cents(payPrice - proTotalPrice),
    orderInfoList: [
      {
        productId: productIdOf(quote),
        image: product.image,
        productName: product.storeName,
        storeName: product.storeName,
        brandName: product.supplierBrandName ?? '',
        brandLogUrl: '',
        sku: product.attrValue?.[0]?.suk ?? '',
        price,
        payNum: demand.quantity,
        cartNum: demand.quantity,
      },
    ],
  })
  // The order id takes the quote off offer and lets the pages find the order from the quote.
  world.findQuotes.change(quote, { orderId: order.id })
  return payOrder(world, order)
}
