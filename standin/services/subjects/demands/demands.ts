/*
 * Lists demands and shows single ones to the organisations on either side, and lets whoever leads
 * an enquiry end it. A demand holds child demands, each child has lines for its materials, and
 * quotes hang on those lines. `concerns` decides which children a caller sees, `maySee` which
 * quotes, and `leads` who may end one. The reading routes first call `answerDemands`, so that
 * quotes that are due are there before anything is counted or shown.
 */
import * as v from 'valibot'
import type { ChildDemand as ShownChild, ChildDemandEntry, ParentDemand } from '#contract/records/demand'
import { allowed } from '../../http/allowed'
import { refuse } from '../../http/answers'
import { type Call, get, post } from '../../http/routes'
import { id, ids, maybe, none, text } from '../../http/shapes'
import { timeText } from '../../times'
import type { World } from '../../world'
import type { User } from '../account/records'
import { childDemandView, supplierQuoteView } from './demandViews'
import { concerns, isRunning, leads } from './needs'
import { maySee } from './quotes/quoteRights'
import type { ChildDemand } from './records'
import { answerDemands } from './quotes/suppliers'

/** What was asked for, as those who asked and those who handle it see it. */
export default function shownDemands(world: World) {
  const { needs, demands, childDemands, demandLines, orgs, users } = world

  /** Those of the caller's organisation: asked by it, or handled by it. */
  function page(type: ChildDemand['type']) {
    // The type is fixed when the routes are set up, and the returned handler serves each call, so
    // both lists share one set of rules.
    return (call: Call<{ enquiryStatus?: string | null }>) => {
      answerDemands(world)
      const isTheirs = concerns(world, call.me)
      // Status 2 asks for enquiries that are over, and whatever else is sent, even nothing, for
      // running ones. With 2 the left side is false, so only children for which `isRunning` is
      // false match.
      const rows = childDemands.where(
        (child) => child.type === type && isTheirs(child) && (call.body.enquiryStatus !== '2') === isRunning(child),
      )
      // Rows are turned round before paging, so that the latest come first on page 1.
      return call.page(rows.toReversed(), entryView)
    }
  }

  function entryView(child: ChildDemand): ChildDemandEntry {
    const demand = demands.get(child.demandId)
    const { createRealName, createPhone, createLxuUid } = childDemandView(world, child)
    // Line ids serve twice: they go out with the entry, and they pick the quotes that
    // `productNumber` counts. A child with three materials and two quotes for each shows 3 as
    // `enquiryNumber` and 6 as `productNumber`.
    const lines = demandLines.where(({ childDemandId }) => childDemandId === child.id).map((line) => line.id)
    return {
      parentDemandId: child.demandId,
      childDemandId: child.id,
      childDemandCode: child.code,
      createTime: demand?.createTime ?? '',
      enquiryNumber: child.needIds.length,
      endTime: timeText(new Date(child.endsAt)),
      childRealName: createRealName,
      childPhone: createPhone,
      orgName: orgs.get(users.get(createLxuUid)?.orgId ?? 0)?.name,
      materialsImgUrl: child.needIds.flatMap((needId) => needs.get(needId)?.imgUrl ?? []),
      projectName: world.projects.get(demand?.projectId ?? 0)?.name ?? '',
      productNumber: world.quotes.where(({ lineId }) => lines.includes(lineId ?? 0)).length,
      childDemandMaterialsRelIdList: lines,
    }
  }

  /** A demand's lines, with the quotes for them that the caller may see. */
  function lines(child: ChildDemand, me: User, withQuotes?: boolean | null): ShownChild['childDemandMaterialsRels'] {
    // Built once for the caller and then asked for each quote, so one supplier's quotes can be
    // kept from another.
    const isSeen = maySee(world, me)
    const quotesFor = (line: number) =>
      world.quotes
        .where((quote) => quote.lineId === line && isSeen(quote))
        .flatMap((quote) => supplierQuoteView(world, quote) ?? [])
    // Spreading a false or missing `withQuotes` adds nothing, so the field is absent when quotes
    // weren't asked for, and an empty list when there are none to show.
    return demandLines
      .where(({ childDemandId }) => childDemandId === child.id)
      .map((line) => ({ id: line.id, ...(withQuotes && { productChildDemandRelList: quotesFor(line.id) }) }))
  }

  const status = v.looseObject({ enquiryStatus: none(text) })
  const detail = v.looseObject({
    parentDemandId: id,
    childDemandIds: maybe(ids),
    isQueryMaterials: maybe(v.boolean()),
    isQueryProduct: maybe(v.boolean()),
  })

  return [
    post('/api/front/child/demand/agentChildDemandPage', status, page(1)),
    post('/api/front/child/demand/localChildDemandPage', status, page(2)),
    post('/api/front/project/demand/rel/getDetail', detail, ({ me, body }): ParentDemand => {
      answerDemands(world)
      const { parentDemandId, childDemandIds, isQueryMaterials, isQueryProduct } = body
      const isTheirs = concerns(world, me)
      const ofDemand = childDemands.where(({ demandId }) => demandId === parentDemandId)
      // One child that concerns the caller opens the demand as a whole. The children are narrowed
      // again below, or a supplier asked for one part would see the others.
      const demand = allowed(demands.get(parentDemandId), { what: '需求', by: () => ofDemand.some(isTheirs) })
      // The ids sent can only narrow the list. One that doesn't concern the caller is dropped
      // without a refusal.
      const children = ofDemand.filter(
        (child) => isTheirs(child) && (!childDemandIds?.length || childDemandIds.includes(child.id)),
      )
      return {
        id: demand.id,
        projectId: demand.projectId,
        demandSource: demand.source,
        userAddress: demand.address,
        childDemandList: children.map((child) => ({
          ...childDemandView(world, child),
          ...(isQueryMaterials && { childDemandMaterialsRels: lines(child, me, isQueryProduct) }),
        })),
      }
    }),
    get('/api/front/child/demand/overEnquiry/:id', (call) => {
      const child = allowed(childDemands.get(call.id()), { what: '需求', by: leads(world, call.me) })
      // Comes after the check of rights, so that others learn nothing of the state. A second call
      // is refused here.
      if (!isRunning(child)) refuse('询价已结束')
      childDemands.change(child, { ended: true })
    }),
  ]
}
