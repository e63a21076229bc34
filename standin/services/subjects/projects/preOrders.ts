/*
 * Takes a project's materials from a scene to a settled order. The first call keeps what has to be
 * paid for and stores it as a waiting order; showing the order narrows it to what is still open;
 * paying checks once more and sells only if nothing has dropped out since. Orders are reached
 * through ordered, which admits only the user who placed them. Running out of time is no status of
 * its own but is worked out from createdAt whenever it matters.
 */
import * as v from 'valibot'
import type { MaterialPreOrder } from '#contract/records/order'
import { allowed } from '../../http/allowed'
import { found, refuse, Said } from '../../http/answers'
import { get, post } from '../../http/routes'
import { filled, id, maybe, text } from '../../http/shapes'
import type { World } from '../../world'
import type { User } from '../account/records'
import { sumOf } from '../finance/balance'
import { payerOf } from '../finance/payOther'
import { priced, sell } from '../finance/sell'
import { bought } from '../library/assets'
import { isAssetOf } from '../library/skuView'
import { isFreeFor } from '../mall/freeMaterials'
import type { Material } from '../publishing/records'
import { isMember } from './owned'
import type { PreOrder, ProjectRecord } from './records'

const material = v.object({ dmId: maybe(v.union([text, id])), dmClass: maybe(text) })
const prefix = 'PM'
/**
 * Thirty minutes in milliseconds, the unit of createdAt and Date.now().
 */
const patience = 30 * 60_000

/**
 * Rounds up, so 0 appears only when the time is really over: with 500 ms left it still says 1.
 */
const secondsLeft = ({ createdAt }: PreOrder) => Math.max(0, Math.ceil((createdAt + patience - Date.now()) / 1000))

/** Orders of a project's materials, on their way to be paid. What is bought belongs to the project's owner. */
export default function preOrders(world: World) {
  const { preOrders, projects, users, materials, brands, assets } = world

  // "PM12" becomes 12, the id under which the order is stored.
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
  const projectOf = ({ projectId }: PreOrder) => found(projects.get(projectId), '项目')
  const ownerOf = ({ ownerId }: ProjectRecord) => found(users.get(ownerId), '用户')
  /** On sale, and not the owner's yet. */
  const isOpen = (owner: User, material?: Material) =>
    material?.status === 'passed' && !assets.find(isAssetOf(owner, material.id))

  /** What is still to be paid: meanwhile some of it may have been bought for the same project, or withdrawn. */
  function unpaid(order: PreOrder) {
    // What is open depends on the project's owner, not on the caller, because the goods go to the
    // owner.
    const owner = ownerOf(projectOf(order))
    const items = order.items.filter(({ skuId }) => isOpen(owner, materials.get(skuId)))
    return items.length ? items : refuse('订单中的素材已购买或下架，无需支付')
  }

  /** Somebody took it from a library that costs them nothing: what charges has its price in front. */
  function isFree({ ownerId, assistIds, materialList }: ProjectRecord, goods: Material) {
    // Both conditions must hold: the project's own file entry starts with a price of zero, and the
    // owner or some collaborator still has the material free. Ids are compared as strings because
    // a file may keep as "5" what the model has as 5.
    const { id, class: dmClass } = goods.model
    const taken = materialList.find((file) => file.dmClass === dmClass && String(file.dmId) === String(id))
    const people = [ownerId, ...assistIds].flatMap((person) => users.get(person) ?? [])
    return Boolean(taken?.name.startsWith('¥0|')) && people.some((person) => isFreeFor(world, person, goods))
  }

  /** Those that cost something and aren't the owner's yet. */
  function toPay(project: ProjectRecord, scene: v.InferOutput<typeof material>[]) {
    const owner = ownerOf(project)
    // Class and id together make the key, such as "sofa 5", whether the id came as text or as a
    // number. A material that stands in the scene several times is ordered once.
    const wanted = new Set(scene.map(({ dmId, dmClass }) => `${dmClass} ${dmId}`))
    return materials.where(
      (one) =>
        wanted.has(`${one.model.class} ${one.model.id}`) &&
        one.price > 0 &&
        one.ownerId !== owner.id &&
        !isFree(project, one) &&
        isOpen(owner, one),
    )
  }

  return [
    post(
      '/buyer/liveScene/api/buyMaterialPreOrder',
      v.object({ projectId: id, dmInfoList: v.array(material) }),
      ({ me, body: { projectId, dmInfoList } }) => {
        const project = allowed(projects.get(projectId), { what: '项目', by: isMember(me) })
        const items = toPay(project, dmInfoList).map(priced)
        // Refusing here keeps orders without items from being stored.
        if (!items.length) refuse('项目中没有需要结算的素材')
        return `${prefix}${preOrders.add({ projectId, userId: me.id, items, createdAt: Date.now(), status: 'waiting' }).id}`
      },
    ),
    get('/buyer/material/api/getPreOrderBuSn', ({ me, query }): MaterialPreOrder => {
      const order = waiting(query.preOrderSn ?? '', me)
      const project = projectOf(order)
      const items = unpaid(order)
      // What is shown is what will be paid.
      preOrders.change(order, { items })
      return {
        memberIsEqual: project.ownerId === me.id,
        projectCode: project.code,
        projectName: project.name,
        amount: sumOf(items),
        orderGoodsApiDTOS: items.map(({ skuId, price }) => {
          // A material deleted since then leaves the fallbacks: no picture, an empty name and
          // brand 0.
          const { pictures = [], goodsName = '', brandId = 0 } = materials.get(skuId) ?? {}
          return { thumbnail: pictures[0], goodsName, brandName: brands.get(brandId)?.brandName, price }
        }),
      }
    }),
    get('/buyer/material/api/getPlacePreOrderTime', ({ me, query }) => {
      // Uses ordered and not waiting, so that asking about a paid or cancelled order gives 0
      // instead of a refusal.
      const order = ordered(query.preOrderSn ?? '', me)
      return order.status === 'waiting' ? secondsLeft(order) : 0
    }),
    get('/buyer/material/api/cancelPreOrder', ({ me, query }) => {
      // Time isn't checked, so an order that has run out can still be cancelled.
      preOrders.change(waiting(query.preOrderSn ?? '', me), { status: 'cancelled' })
    }),
    post(
      '/buyer/material/api/placePreOrderBySn',
      v.looseObject({ preOrderSn: filled, payOnBehalf: v.boolean() }),
      ({ me, body: { preOrderSn, payOnBehalf } }) => {
        const order = waiting(preOrderSn, me)
        if (!secondsLeft(order)) refuse('订单已超时，请重新下单')
        // Unless somebody pays on their behalf, the caller pays, even when the project belongs to
        // another user.
        const payer = payOnBehalf ? (payerOf(world, me.id) ?? refuse('您的企业未开通代付')) : me
        const items = unpaid(order)
        // Compares with the items stored when the order was last shown. If it showed three and one
        // has since been bought, payment is refused and that one named, so nobody pays a sum they
        // haven't seen. The items are compared as objects, which works because unpaid filters
        // order.items without copying them.
        const gone = order.items.filter((item) => !items.includes(item))
        const names = gone.map(({ skuId }) => `“${materials.get(skuId)?.goodsName ?? '已删除的素材'}”`)
        if (names.length) refuse(`${names.join('、')}已购买或下架，请核对金额后重新支付`)
        sell(world, me, items, { owner: ownerOf(projectOf(order)), payer })
        // Comes after the sale: if sell throws, the order stays waiting and can be paid again.
        preOrders.change(order, { status: 'paid' })
        return new Said('支付成功', order.projectId, bought)
      },
    ),
  ]
}
