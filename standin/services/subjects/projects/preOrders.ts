import * as v from 'valibot'
import type { MaterialPreOrder } from '#contract/records/order'
import { allowed } from '../../http/allowed'
import { refuse, Said } from '../../http/answers'
import { get, post } from '../../http/routes'
import { filled, id, maybe, text } from '../../http/shapes'
import type { World } from '../../world'
import type { User } from '../account/records'
import { cents } from '../finance/balance'
import { payerOf } from '../finance/payOther'
import { sell } from '../finance/sell'
import { bought } from '../library/assets'
import { isAssetOf } from '../library/skuView'
import { isMember } from './owned'
import type { PreOrder } from './records'

const material = v.object({ dmId: maybe(v.union([text, id])), dmClass: maybe(text) })
const prefix = 'PM'
const patience = 30 * 60_000

const secondsLeft = ({ createdAt }: PreOrder) => Math.max(0, Math.ceil((createdAt + patience - Date.now()) / 1000))

/** Orders of a project's materials, on their way to be paid. What is bought belongs to the project's owner. */
export default function preOrders(world: World) {
  const { preOrders, projects, users, materials, brands, assets } = world

  const ordered = (number: string, me: User) =>
    allowed(preOrders.get(Number(number.replace(prefix, ''))), {
      what: '订单',
      by: ({ userId }) => userId === me.id,
    })
  /** Another window, or a call whose answer was lost, may have settled it already. */
  function waiting(number: string, me: User) {
    const order = ordered(number, me)
    if (order.status === 'paid') refuse('该订单已支付，可在已购素材中查看')
    if (order.status === 'cancelled') refuse('该订单已取消，请重新下单')
    return order
  }
  const ownerOf = ({ projectId }: PreOrder) => users.get(projects.get(projectId)?.ownerId ?? 0)
  /** What is still to be paid: somebody else may have bought some of it for the same project meanwhile. */
  function unpaid(order: PreOrder) {
    const owner = ownerOf(order)
    const goods = order.skuIds
      .flatMap((sku) => materials.get(sku) ?? [])
      .filter(({ id }) => !owner || !assets.find(isAssetOf(owner, id)))
    return goods.length ? goods : refuse('订单中的素材已购买，无需支付')
  }

  /** Those that cost something and aren't the owner's yet. */
  function toPay(owner: User, scene: v.InferOutput<typeof material>[]) {
    const wanted = new Set(scene.map(({ dmId, dmClass }) => `${dmClass} ${dmId}`))
    return materials.where(
      ({ id, model, price, status, ownerId }) =>
        wanted.has(`${model.class} ${model.id}`) &&
        price > 0 &&
        status === 'passed' &&
        ownerId !== owner.id &&
        !assets.find(isAssetOf(owner, id)),
    )
  }

  return [
    post(
      '/buyer/liveScene/api/buyMaterialPreOrder',
      v.object({ projectId: id, dmInfoList: v.array(material) }),
      ({ me, body: { projectId, dmInfoList } }) => {
        const project = allowed(projects.get(projectId), { what: '项目', by: isMember(me) })
        const goods = toPay(users.get(project.ownerId) ?? me, dmInfoList)
        if (!goods.length) refuse('项目中没有需要结算的素材')
        const skuIds = goods.map((one) => one.id)
        return `${prefix}${preOrders.add({ projectId, userId: me.id, skuIds, createdAt: Date.now(), status: 'waiting' }).id}`
      },
    ),
    get('/buyer/material/api/getPreOrderBuSn', ({ me, query }): MaterialPreOrder => {
      const order = waiting(query.preOrderSn ?? '', me)
      const project = projects.get(order.projectId)
      const goods = unpaid(order)
      // What is shown is what will be paid.
      preOrders.change(order, { skuIds: goods.map(({ id }) => id) })
      return {
        memberIsEqual: project?.ownerId === me.id,
        projectCode: project?.code,
        projectName: project?.name,
        amount: cents(goods.reduce((sum, { price }) => sum + price, 0)),
        orderGoodsApiDTOS: goods.map(({ pictures, goodsName, brandId, price }) => ({
          thumbnail: pictures[0],
          goodsName,
          brandName: brands.get(brandId ?? 0)?.brandName,
          price,
        })),
      }
    }),
    get('/buyer/material/api/getPlacePreOrderTime', ({ me, query }) => {
      const order = ordered(query.preOrderSn ?? '', me)
      return order.status === 'waiting' ? secondsLeft(order) : 0
    }),
    get('/buyer/material/api/cancelPreOrder', ({ me, query }) => {
      preOrders.change(waiting(query.preOrderSn ?? '', me), { status: 'cancelled' })
    }),
    post(
      '/buyer/material/api/placePreOrderBySn',
      v.looseObject({ preOrderSn: filled, payOnBehalf: v.boolean() }),
      ({ me, body: { preOrderSn, payOnBehalf } }) => {
        const order = waiting(preOrderSn, me)
        if (!secondsLeft(order)) refuse('订单已超时，请重新下单')
        const payer = payOnBehalf ? (payerOf(world, me.id) ?? refuse('您的企业未开通代付')) : me
        if (unpaid(order).length < order.skuIds.length) refuse('订单中有素材已购买，请核对金额后重新支付')
        sell(world, ownerOf(order) ?? me, order.skuIds, payer)
        preOrders.change(order, { status: 'paid' })
        return new Said('支付成功', order.projectId, bought)
      },
    ),
  ]
}
