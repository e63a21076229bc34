import type { World } from '../../world'
import { concerns } from './needs'
import { tellHandlers, tellHandlersOfQuote } from './news'
import type { ChildDemand } from './records'

/** Notices lead to demands and quotes of those who read them, and whoever handles a demand has been told of it. */
export function seedNotices(world: World) {
  const { notices, users, childDemands, demandLines } = world
  const ofPlatform = childDemands.where(({ type }) => type === 1)

  /** What a notice of that type names. */
  function resourceOf(type: number, { demandId, id }: ChildDemand) {
    const line = demandLines.find(({ childDemandId }) => childDemandId === id)
    return type === 2 ? `${line?.needId},${line?.id}` : `${demandId},${id}`
  }

  for (const notice of notices.where(({ type }) => type < 3)) {
    const reader = users.get(notice.userId)
    const theirs = reader ? ofPlatform.filter(concerns(world, reader)) : []
    const demand = theirs[notice.id % theirs.length]
    if (demand) notices.change(notice, { resourceId: resourceOf(notice.type, demand) })
    else notices.remove(notice)
  }
  for (const demand of childDemands.all()) tellHandlers(world, demand)
  for (const demand of ofPlatform) tellHandlersOfQuote(world, demand, resourceOf(2, demand))
}
