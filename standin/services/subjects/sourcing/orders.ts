/*
 * Shows a shop the orders that came out of its finds, and keeps notes on them. Both note routes
 * check the order through the same helper before they read or write, and list and helper alike
 * leave out orders without the aiFind mark. A note points to its order by the stored id, which the
 * list gives out as infoId.
 */
import * as v from 'valibot'
import type { AiFindOrder, FollowUpRecord } from '#contract/records/sourcing'
import { allowed } from '../../http/allowed'
import { get, post } from '../../http/routes'
import { id, text } from '../../http/shapes'
import { timeText } from '../../times'
import type { World } from '../../world'
import { mentions } from '../../words'
import type { User } from '../account/records'
import { orderView } from '../orders/orders'
import type { OrderRecord } from '../orders/records'

/** Orders of goods that a shop has found, and what it notes on their way. */
export default function foundOrders(world: World) {
  const { goodsOrders, findQuotes, followUps, orgs, users } = world

  function view(order: OrderRecord): AiFindOrder {
    const { orderId, outTradeNo, createTime, payPrice, payTypeStr, realName, userPhone, userAddress, mark } = order
    // orderFound writes the order's id on the quote, so the factory and the slider pictures are
    // found backwards from there. Without a quote the supplier name is empty and the rest still
    // shows. The list searches this view, since the supplier's name isn't taken from the order.
    const quote = findQuotes.find((quote) => quote.orderId === order.id)
    return {
      orderId,
      outTradeNo,
      createTime,
      payPrice,
      payTypeStr,
      realName,
      userPhone,
      userAddress,
      remark: mark,
      aiFind: Boolean(order.aiFind),
      supplierName: orgs.get(quote?.orgId ?? 0)?.shortName ?? '',
      productList: order.orderInfoList.map(({ productName, image, sku, price, payNum }) => ({
        productName,
        info: { image, sku, price, payNum, sliderImage: quote?.product.sliderImage },
      })),
      statusStr: { value: orderView(order).orderStatusMsg },
      infoId: order.id,
    }
  }

  const order = (me: User, orderId: number) =>
    allowed(goodsOrders.get(orderId), {
      what: '订单',
      by: ({ orgId, aiFind }) => Boolean(aiFind) && orgId === me.orgId,
    })
  // Both note routes take these three fields: businessId is the id of the order, and other values
  // for the two literals are refused.
  const track = { businessId: id, businessType: v.literal('track'), pid: v.literal(0) }

  return [
    get('/api/admin/store/order/list', (call) =>
      call.page(
        goodsOrders
          .where(({ aiFind, orgId }) => Boolean(aiFind) && orgId !== undefined && orgId === call.me.orgId)
          .map(view)
          .filter(({ orderId, supplierName, productList }) =>
            mentions(call.query.keywords, orderId, supplierName, ...productList.map(({ productName }) => productName)),
          )
          .toReversed(),
      ),
    ),
    post('/api/front/generalComment/list', v.looseObject(track), (call) => {
      // Notes are read after the order has passed the check, and the newest come first.
      const { id: orderId } = order(call.me, call.body.businessId)
      return call.page(
        followUps.where((note) => note.orderId === orderId).toReversed(),
        ({ id, userId, content, images, videoUrl, createTime }): FollowUpRecord => {
          // A writer who is no longer among the users leaves a note without a name, not an error.
          const { nickname = '', avatar } = users.get(userId) ?? {}
          return { id, nickname, avatar, content, images, videoUrl, createTime }
        },
      )
    }),
    post(
      '/api/front/generalComment/add',
      v.object({
        ...track,
        content: v.pipe(v.string(), v.regex(/\S/), v.maxLength(500)),
        images: text,
        videoUrl: text,
      }),
      ({ me, body: { businessId, content, images, videoUrl } }) => {
        // Content needs one character that isn't white space, so a note of blanks never gets here.
        const { id: orderId } = order(me, businessId)
        followUps.add({ orderId, userId: me.id, content, images, videoUrl, createTime: timeText() })
      },
    ),
  ]
}
