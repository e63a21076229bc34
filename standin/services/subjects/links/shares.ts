/*
 * Creates, lists and reviews the two kinds of share: order links (type 3) and inquiries (type 1).
 * One endpoint takes both and tells them apart by `shareType`. An order link of local goods is
 * stored as waiting and cannot be ordered through as status 1 until the review copies its goods
 * and restarts its time; other links and inquiries start without that flag. Status is worked out
 * on each reading from the flag, the end time, the project and the goods, so it is not stored.
 */
import * as v from 'valibot'
import { fitOneLink, isLocalQuote } from '#contract/quotes'
import type { QuoteType } from '#contract/records/quote'
import type { ShareRecord } from '#contract/records/share'
import { allowed, only } from '../../http/allowed'
import { refuse } from '../../http/answers'
import { get, post, put } from '../../http/routes'
import { id, maybe, none, nothing, number, text } from '../../http/shapes'
import { timeText } from '../../times'
import type { World } from '../../world'
import type { User } from '../account/records'
import { concerns } from '../demands/needs'
import { projectOf } from '../projects/owned'
import { keptAddress, keptGoods, soldGoods } from './offers'
import { isOfOrg, seesLink, shareStatusOf, shareView } from './shareView'

const day = 86_400_000
const terms = { efficaciousTime: v.pipe(number, v.minValue(1)), number: v.pipe(number, v.integer(), v.minValue(1)) }

const quoteType = v.pipe(number, v.picklist([1, 2, 3, 4, 5, 6, 7] satisfies QuoteType[]))
/**
 * Despite its name, `skuIds` holds a single id. A line without a `number` counts as one piece.
 */
const orderLink = v.looseObject({
  shareType: v.literal(3),
  ...terms,
  projectId: id,
  addressId: none(id),
  addRequestList: v.pipe(
    v.array(
      v.looseObject({
        productId: id,
        skuIds: id,
        number: v.optional(v.pipe(number, v.integer(), v.minValue(1)), 1),
        parentDemandId: none(id),
        buyType: quoteType,
      }),
    ),
    v.nonEmpty(),
  ),
})
/**
 * An inquiry describes all its lines in one entry, with their ids joined by commas in
 * `childMaterialsRelIds`.
 */
const inquiry = v.looseObject({
  shareType: v.literal(1),
  ...terms,
  addRequestList: v.tuple([
    v.looseObject({
      childMaterialsRelIds: text,
      quoteType,
      tagId: text,
      tagName: text,
      categoryId: text,
      categoryName: text,
      childDemandIds: none(id),
    }),
  ]),
})

/** Inquiries and order links that were shared. */
export default function shares(world: World) {
  const { shares, addresses, childDemands, demandLines } = world

  /** Nothing lasts longer than what it is about. */
  const lasting = (days: number, ...ends: number[]) => ({
    efficaciousTime: days,
    startTime: timeText(),
    endTime: timeText(new Date(Math.min(Date.now() + days * day, ...ends))),
  })

  function linkTo(
    me: User,
    { projectId, addressId, number, efficaciousTime, addRequestList }: v.InferOutput<typeof orderLink>,
  ) {
    const project = projectOf(world, projectId, me)
    const types = addRequestList.map(({ buyType }) => buyType)
    // This comes before anything is stored, as `waiting` below holds for the whole link and not
    // for single lines.
    if (!fitOneLink(types)) refuse('不能同时选择本地询价产品和其他产品生成下单链接')
    const goods = addRequestList.map((line) => ({
      productId: line.productId,
      skuId: line.skuIds,
      quoteType: line.buyType,
      quantity: line.number,
      parentDemandId: line.parentDemandId ?? 0,
    }))
    // Called for its refusal alone: the result is dropped, since prices are looked up again
    // whenever the link is shown.
    soldGoods(world, { projectId, goods })
    const address = addresses.get(addressId ?? 0)
    // One line of a type other than 7 is enough to require an address of the caller's own; a link
    // with nothing but type 7 may go without.
    if (types.some((type) => type !== 7)) allowed(address, { what: '收货地址', by: ({ userId }) => userId === me.id })
    // The goods are stored as they were sent, local ones too, because their copies are made at the
    // review. The address is copied right away.
    return shares.add({
      shareType: 3,
      quoteType: types[0] ?? 1,
      userId: me.id,
      orgId: me.orgId,
      ...lasting(efficaciousTime),
      number,
      waiting: types.some(isLocalQuote),
      shareBusinessRelList: [],
      projectId: project.id,
      addressId: address && keptAddress(world, address),
      goods,
    })
  }

  return [
    get('/api/front/share/record/getShareRecord/:id', (call): ShareRecord =>
      shareView(world, allowed(shares.get(call.id()), { what: '分享记录' }), true),
    ),
    post(
      '/api/front/share/record/addFindProductShareRecord',
      v.variant('shareType', [orderLink, inquiry]),
      ({ me, body }) => {
        if (body.shareType === 3) return linkTo(me, body).id
        const [{ childMaterialsRelIds, childDemandIds, quoteType, tagId, tagName, categoryId, categoryName }] =
          body.addRequestList
        const lineIds = childMaterialsRelIds.split(',').filter(Boolean).map(Number)
        // Each line leads to its demand, and each demand must concern the caller. Several lines of
        // one demand repeat it here, which does no harm as only the earliest end counts.
        const demands = lineIds.map((lineId) =>
          allowed(childDemands.get(demandLines.get(lineId)?.childDemandId ?? 0), {
            what: '需求',
            by: concerns(world, me),
          }),
        )
        // Asked for 7 days while a demand ends in 3, the inquiry ends in 3, though
        // `efficaciousTime` still says 7.
        return shares.add({
          shareType: 1,
          quoteType,
          userId: me.id,
          orgId: me.orgId,
          ...lasting(body.efficaciousTime, ...demands.map(({ endsAt }) => endsAt)),
          number: body.number,
          childDemandId: childDemandIds,
          lineIds,
          shareBusinessRelList: [{ tagId, tagName, categoryId, categoryName }],
        }).id
      },
    ),
    post(
      '/api/front/share/record/shareRecordPage',
      v.looseObject({ shareType: id, projectId: none(id), shareStatus: none(id), isQueryProduct: maybe(v.boolean()) }),
      (call) => {
        const { shareType, projectId, shareStatus, isQueryProduct } = call.body
        const isSeen = seesLink(world, call.me)
        // Within a project, makers, members and the organisation see its links; without a project,
        // the list holds just those of the caller's organisation. A status of 0 or none lists
        // every state.
        const rows = shares.where(
          (share) =>
            share.shareType === shareType &&
            (projectId ? share.projectId === projectId && isSeen(share) : isOfOrg(call.me)(share)) &&
            (!shareStatus || shareStatusOf(world, share) === shareStatus),
        )
        return call.page(rows.toReversed(), (share) => shareView(world, share, isQueryProduct ?? false))
      },
    ),
    /** Passes an order link that was waiting. */
    put('/api/front/share/record/updateShareStatus/:id', nothing, (call) => {
      only(call.me, 'SMALL_ADMIN', 'SHIZHUANG_GUWEN')
      const share = allowed(shares.get(call.id()), { what: '下单链接', by: isOfOrg(call.me) })
      // A link can still be flagged as waiting without having status 3: its project is gone, or
      // its time is over and some of its goods are no longer sold. The flag therefore picks the
      // message.
      if (shareStatusOf(world, share) !== 3) refuse(share.waiting ? '该下单链接已失效' : '该下单链接已审核')
      // Goods may have left the cart or lost their price since the link was made, so they are
      // checked again before they are copied.
      soldGoods(world, share)
      // Its time counts from now on.
      const goods = keptGoods(world, share.goods)
      // A link of 30 days that waited for 10 gets its full 30 from here.
      shares.change(share, { waiting: false, goods, ...lasting(share.efficaciousTime) })
    }),
  ]
}
