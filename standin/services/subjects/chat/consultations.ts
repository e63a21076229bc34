/*
 * Supplies the cards shown beside a consultation: the subject of a group, product details and
 * orders. A client first asks a group for its ids and can then fetch the details with them. Orders
 * are given out when they were placed by the named user in a group that the caller belongs to;
 * others are silently left out.
 */
import * as v from 'valibot'
import type { ConsultedOrder, ConsultedProduct, GroupSpecMessages } from '#contract/records/chat'
import { found } from '../../http/answers'
import { get, post } from '../../http/routes'
import { ids, maybe, id, text } from '../../http/shapes'
import type { World } from '../../world'
import { retailPriceIn } from '../mall/prices'
import type { OrderRecord } from '../orders/records'

/**
 * Renames the postage and turns the shipping code into a label: 1 means delivery, any other value
 * means pickup. The other fields pass unchanged.
 */
const orderCard = ({ payPostage, shippingType, ...order }: OrderRecord): ConsultedOrder => ({
  ...order,
  freightPrice: payPostage,
  shippingType: shippingType === 1 ? '快递配送' : '到店自提',
})

/** What customers ask about in their groups, and what they have ordered since. */
export default function consultations(world: World) {
  const { groups, products, materials, goodsOrders, selected } = world
  return [
    get('/specmsg/getGroupSpecMesg/:id', (call): GroupSpecMessages | null => {
      // An unknown group is an error, but a group without a subject is normal and answers null.
      const { id, about } = found(groups.get(call.id()), '群组')
      if (!about) return null
      // At most one list is filled: a subject of kind NOTE_ARTICLE with id 7 gives nodeIdList [7]
      // and leaves the other two empty.
      const ids = (kind: string) => (about.kind === kind ? [about.id] : [])
      return {
        commonProductIdList: [],
        distributeProductIdList: [],
        wholesaleProductIdList: ids('WHOLESALE_PRODUCT'),
        nodeIdList: ids('NOTE_ARTICLE'),
        idList: ids('SERVICE_MARKET'),
        orderIdList: goodsOrders.where(({ groupId }) => groupId === id).map(({ orderId }) => orderId),
        inquirerLxuUid: about.inquirerId,
      }
    }),
    post('/specmsg/getProductDetailList', v.looseObject({ productIdList: ids, lxuUid: maybe(id) }), ({ body }) =>
      body.productIdList.flatMap((id): ConsultedProduct[] => {
        // Unknown products are skipped instead of failing the request, so the answer can be
        // shorter than the list of ids.
        const product = products.get(id)
        if (!product) return []
        const { storeName, image, buyType, content, attributes, versions } = product
        // The first version stands for the whole product here, so a product needs at least one.
        const { cost, wholesalePrice, otPrice } = versions[0]
        // Who asks about it for a project reads what it costs there.
        const projectId = selected.get(body.lxuUid ?? 0)?.projectId
        // The stock is a fixed figure, not a count. The slider pictures are sent as JSON text and
        // fall back to the product's own image when its material isn't found.
        return [
          {
            productInfo: {
              id,
              storeName,
              image,
              buyType,
              price: retailPriceIn(world, projectId, product),
              otPrice,
              inboundPrice: cost,
              wholesalePrice,
              stock: 99,
              content,
              sliderImage: JSON.stringify(materials.get(product.materialId ?? 0)?.pictures ?? [image]),
            },
            productAttr: attributes,
          },
        ]
      }),
    ),
    post(
      '/specmsg/getOrderDetailList',
      v.object({ lxuUid: maybe(id), orderIdList: v.array(text) }),
      ({ me, body: { lxuUid, orderIdList } }) =>
        goodsOrders
          .where(
            ({ orderId, userId, groupId }) =>
              orderIdList.includes(orderId) &&
              userId === lxuUid &&
              Boolean(groups.get(groupId ?? 0)?.memberIds.includes(me.id)),
          )
          .map(orderCard),
    ),
  ]
}
