import {
  expectedReceipt,
  isLocalQuote,
  orderTotals,
  pointsKept,
  serviceCommission,
  serviceReceipt,
} from '#contract/quotes'
import type { GoodsOrderLine } from '#contract/records/order'
import type { SharedGoods } from '#contract/records/share'
import { refuse } from '../../http/answers'
import { timeText } from '../../times'
import type { World } from '../../world'
import type { User } from '../account/records'
import { phoneOf } from '../account/views'
import { demandOf } from '../demands/quotes/quoteRights'
import { cents } from '../finance/balance'
import { soldGoods } from '../links/offers'
import { shareStatusOf } from '../links/shareView'
import type { Share } from '../links/records'
import type { Earning, OrderRecord } from './records'

/** Customers have the goods for ten days before the shop's income is settled. */
export const settledAfter = (receipt: number) => receipt + 10 * 86_400_000
const notReceived = Number.MAX_SAFE_INTEGER

type Ordered = 'payPrice' | 'proTotalPrice' | 'payPostage' | 'orderInfoList' | 'realName' | 'userPhone' | 'userAddress'

/** What whoever supplies a piece receives for it. */
function supplierPart(world: World, { skuId, quoteTypeStatus: type, storeProductResponse: product }: SharedGoods) {
  const { price, smallAddPoint, attrValue } = product
  if (isLocalQuote(type)) return expectedReceipt(price, smallAddPoint)
  if (type !== 7) return attrValue?.[0]?.cost ?? 0
  const quote = world.quotes.find((one) => one.skuId === skuId)
  return serviceReceipt(price, pointsKept(product, quote && demandOf(world, quote)?.service?.serviceType))
}

/** What whoever made the link earns by one of its goods at its price of this moment; the platform gets what is left. */
function earningsOf(world: World, { userId }: Share, goods: SharedGoods): Earning[] {
  const { productId, quantity, storeProductResponse: product } = goods
  const { price = 0, smallAddPoint } = product
  const { smallGrossAmount = product.smallGrossAmount } = product.storeProductAlterPrice ?? {}
  const each = smallGrossAmount ?? serviceCommission(price, smallAddPoint)
  const sold = {
    sourceType: 11 as const,
    goodsId: productId,
    productName: product.storeName ?? '',
    cateName: '',
    image: product.image,
    goodsLxuName: product.supplierBrandName ?? '',
    payPrice: cents(price * quantity),
    goods: { scene: '下单链接', productPrice: price, payNum: quantity, smallGrossAmount: each },
  }
  const left = cents((price - supplierPart(world, goods) - each) * quantity)
  return [
    { ...sold, userId, price: cents(each * quantity) },
    ...(left > 0 ? [{ ...sold, userId: 0, price: left }] : []),
  ]
}

/** Keeps an order that nobody has paid yet. `source` keeps the numbers of two orders of one moment apart. */
export function enterOrder(
  { goodsOrders }: World,
  source: number,
  order: Pick<OrderRecord, Ordered | 'userId' | 'orgId' | 'shareId' | 'aiFind' | 'earnings'>,
): OrderRecord {
  const number = `${Date.now()}${String(source).padStart(5, '0')}`
  return goodsOrders.add({
    orderId: `LX${number}`,
    outTradeNo: `4200${number}`,
    paid: false,
    status: 0,
    refundStatus: 0,
    shippingType: 1,
    createTime: timeText(),
    payTime: '',
    deliverTime: '',
    payTypeStr: '微信支付',
    mark: '',
    ...order,
  })
}

/** What ordering through a link would come to at this moment. */
export function offeredOrder(world: World, share: Share) {
  const goods = soldGoods(world, share)
  const totals = orderTotals(goods)
  return {
    earnings: goods.flatMap((line) => earningsOf(world, share, line)),
    proTotalPrice: Number(totals.totalGoodPrice),
    payPostage: cents(Number(totals.totalFreightAmount) + Number(totals.totalInstallAmount)),
    payPrice: totals.totalPrice,
    orderInfoList: goods.map(({ productId, quantity, storeProductResponse: product }): GoodsOrderLine => {
      const { storeName = '', supplierBrandName: brandName = '', price = 0, attrValue } = product
      const brand = world.brands.find((one) => one.brandName === brandName)
      return {
        productId,
        image: product.image,
        productName: storeName,
        storeName,
        brandName,
        brandLogUrl: brand?.brandLogo ?? '',
        sku: attrValue?.[0]?.suk ?? '',
        price,
        payNum: quantity,
        cartNum: quantity,
      }
    }),
  }
}

/** A customer orders what a link offers. */
export function placeOrder(world: World, share: Share, customer: User): OrderRecord {
  const { goodsOrders, addresses } = world
  const used = goodsOrders.where(({ shareId }) => shareId === share.id).length
  if (share.shareType !== 3 || shareStatusOf(world, share) !== 1 || used >= share.number) refuse('该链接已失效')
  const address = addresses.get(share.addressId ?? 0)
  return enterOrder(world, share.id, {
    userId: customer.id,
    orgId: share.orgId,
    shareId: share.id,
    ...offeredOrder(world, share),
    realName: address?.realName ?? customer.realName,
    userPhone: address?.phone ?? phoneOf(world, customer),
    userAddress: address ? [address.province, address.city, address.district, address.detail].join('') : '',
  })
}

/** Customers order at the sum that they have seen: within a step, another one takes the order back. */
export function checkSum({ payPrice }: OrderRecord, seen: unknown) {
  if (Number(seen) !== payPrice) refuse('订单金额已变更，请核对后重新提交')
}

/** The customer has paid: what the order earns is on its way to whoever made the link, and to the platform. */
export function payOrder({ store, goodsOrders, incomes }: World, order: OrderRecord) {
  if (order.paid) return order
  return store.step(() => {
    const { orderId, earnings = [] } = order
    for (const earning of earnings) incomes.add({ ...earning, orderId, createTime: timeText(), settlesAt: notReceived })
    return goodsOrders.change(order, { paid: true, payTime: timeText() })
  })
}
