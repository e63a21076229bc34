/*
 * Lists the orders of materials that concern a user and breaks one order down into its items. The
 * list gives each order an `outTradeNo` made from its id, and the item route finds the order by
 * making the same number again. Names, pictures and categories are looked up in `materials` at
 * each reading, but prices come from the sale itself.
 */
import type { MaterialOrder, MaterialOrderItem } from '#contract/records/income'
import { allowed } from '../../http/allowed'
import { get } from '../../http/routes'
import type { World } from '../../world'
import { mentions } from '../../words'
import type { User } from '../account/records'
import { categoryNames } from '../publishing/categories'
import type { MaterialSale } from './records'
import { orderNumber } from './sell'

/** By which the payment of an order is known. */
const tradeNumber = ({ id }: MaterialSale) => `4200${String(id).padStart(10, '0')}`

/** Orders of the libraries' materials, for those who have, bought or paid for them. */
export default function materialOrdersOf(world: World) {
  const { materialOrders, materials } = world
  const goodsOf = (skuId: number) => {
    // A material that can't be found gives empty texts and the id 0, so an old order can still be
    // shown.
    const { goodsId = 0, goodsName = '', pictures = [], categoryPath = [] } = materials.get(skuId) ?? {}
    return {
      goodsId: String(goodsId),
      name: goodsName,
      image: pictures[0] ?? '',
      category: categoryNames(categoryPath).join('/'),
    }
  }
  const concerns =
    ({ id }: User) =>
    ({ userId, buyerId, payerId }: MaterialSale) =>
      [userId, buyerId, payerId].includes(id)
  const view = (sale: MaterialSale): MaterialOrder => {
    // An order of several materials shows the first one's name and picture, beside the amount of
    // the whole order.
    const { name, image, category } = goodsOf(sale.items[0]?.skuId ?? 0)
    return {
      orderId: orderNumber(sale),
      outTradeNo: tradeNumber(sale),
      image,
      productName: name,
      cateName: category,
      createTime: sale.createTime,
      payPrice: sale.amount.toFixed(2),
    }
  }
  // The place in the order, counted from 1, ends the `sn`: the second item gets the order number
  // and `-2`.
  const items = (sale: MaterialSale) =>
    sale.items.map(({ skuId, price }, index): MaterialOrderItem => {
      const { goodsId, name, image, category } = goodsOf(skuId)
      const cost = price.toFixed(2)
      return {
        image,
        goodsName: name,
        unitPrice: cost,
        goodsId,
        categoryName: category,
        sn: `${orderNumber(sale)}-${index + 1}`,
        flowPrice: cost,
      }
    })

  return [
    get('/api/front/user/order/list', (call) => {
      const rows = materialOrders
        .where(concerns(call.me))
        .filter((sale) => mentions(call.query.keywords, orderNumber(sale)))
      return call.page(rows.toReversed(), view)
    }),
    get('/api/front/data/order/item/:outTradeNo', (call) => {
      // Compares the whole text: order 12 answers to 42000000000012 only, not to 12.
      const sale = materialOrders.find((one) => tradeNumber(one) === call.text('outTradeNo'))
      return items(allowed(sale, { what: '订单', by: concerns(call.me) }))
    }),
  ]
}
