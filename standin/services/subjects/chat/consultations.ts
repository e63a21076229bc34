import * as v from 'valibot'
import type { ConsultedProduct, GroupSpecMessages } from '#contract/records/chat'
import { found } from '../../http/answers'
import { get, post } from '../../http/routes'
import { ids, maybe, id, text } from '../../http/shapes'
import type { World } from '../../world'

/** What customers ask about in their groups, and what they have ordered since. */
export default function consultations({ groups, products, materials, customerOrders }: World) {
  return [
    get('/specmsg/getGroupSpecMesg/:id', (call): GroupSpecMessages | null => {
      const { id, about } = found(groups.get(call.id()), '群组')
      if (!about) return null
      const ids = (kind: string) => (about.kind === kind ? [about.id] : [])
      return {
        commonProductIdList: [],
        distributeProductIdList: [],
        wholesaleProductIdList: ids('WHOLESALE_PRODUCT'),
        nodeIdList: ids('NOTE_ARTICLE'),
        idList: ids('SERVICE_MARKET'),
        orderIdList: customerOrders.where(({ groupId }) => groupId === id).map(({ orderId }) => orderId),
        inquirerLxuUid: about.inquirerId,
      }
    }),
    post('/specmsg/getProductDetailList', v.looseObject({ productIdList: ids }), ({ body }) =>
      body.productIdList.flatMap((id): ConsultedProduct[] => {
        const product = products.get(id)
        if (!product) return []
        const { storeName, image, price, otPrice, buyType } = product
        return [
          {
            productInfo: {
              id,
              storeName,
              image,
              buyType,
              price,
              otPrice,
              inboundPrice: Math.round(price * 0.7),
              wholesalePrice: Math.round(price * 0.8),
              stock: 99,
              content: `<p>${storeName}</p><p>环保材质，支持定制尺寸。</p><p><img src="${image}" alt=""></p>`,
              sliderImage: JSON.stringify(materials.get(product.materialId ?? 0)?.pictures ?? [image]),
            },
            productAttr: [
              { attrName: '颜色', attrValues: '米白,雾蓝,暖灰' },
              { attrName: '尺寸', attrValues: '2.1 米,2.4 米' },
            ],
          },
        ]
      }),
    ),
    post(
      '/specmsg/getOrderDetailList',
      v.object({ lxuUid: maybe(id), orderIdList: v.array(text) }),
      ({ me, body: { lxuUid, orderIdList } }) =>
        customerOrders.where(
          ({ orderId, userId, groupId }) =>
            orderIdList.includes(orderId) &&
            userId === lxuUid &&
            Boolean(groups.get(groupId)?.memberIds.includes(me.id)),
        ),
    ),
  ]
}
