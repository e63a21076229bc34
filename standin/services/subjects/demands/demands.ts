import * as v from 'valibot'
import type { ChildDemandEntry, ParentDemand } from '#contract/records/demand'
import { allowed } from '../../http/allowed'
import { type Call, post } from '../../http/routes'
import { id, ids, maybe, none, text } from '../../http/shapes'
import { timeText } from '../../times'
import type { World } from '../../world'
import { childDemandView } from './demandViews'
import { concerns, isRunning } from './needs'
import type { ChildDemand } from './records'
import { answerDemands } from './suppliers'

/** What was asked for, as those who asked and those who handle it see it. */
export default function shownDemands(world: World) {
  const { needs, demands, childDemands, demandLines, orgs, users } = world

  /** Those of the caller's organisation: asked by it, or handled by it. */
  function page(type: ChildDemand['type']) {
    return (call: Call<{ enquiryStatus?: string | null }>) => {
      answerDemands(world)
      const isTheirs = concerns(world, call.me)
      const rows = childDemands.where(
        (child) => child.type === type && isTheirs(child) && (call.body.enquiryStatus !== '2') === isRunning(child),
      )
      return call.page(rows.toReversed(), entryView)
    }
  }

  function entryView(child: ChildDemand): ChildDemandEntry {
    const demand = demands.get(child.demandId)
    const { createRealName, createPhone, createLxuUid } = childDemandView(world, child)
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

  const status = v.looseObject({ enquiryStatus: none(text) })

  return [
    post('/api/front/child/demand/agentChildDemandPage', status, page(1)),
    post('/api/front/child/demand/localChildDemandPage', status, page(2)),
    post(
      '/api/front/project/demand/rel/getDetail',
      v.looseObject({ parentDemandId: id, childDemandIds: maybe(ids) }),
      ({ body: { parentDemandId, childDemandIds } }): ParentDemand => {
        const demand = allowed(demands.get(parentDemandId), { what: '需求' })
        const children = childDemands.where(
          (child) => child.demandId === demand.id && (!childDemandIds?.length || childDemandIds.includes(child.id)),
        )
        return {
          id: demand.id,
          projectId: demand.projectId,
          demandSource: demand.source,
          userAddress: demand.address,
          childDemandList: children.map((child) => childDemandView(world, child)),
        }
      },
    ),
  ]
}
