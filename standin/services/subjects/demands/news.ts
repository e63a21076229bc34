/*
 * Turns events around demands and quotes into notices and hands them to tell with the ids of their
 * readers. Handlers are reached through everybody in the child demand's organisation, askers
 * through the user stored on the parent demand. Each resourceId built here joins two ids with a
 * comma.
 */
import type { World } from '../../world'
import type { User } from '../account/records'
import { type News, tell } from '../platform/telling'
import { demandOf } from './quotes/quoteRights'
import type { ChildDemand, Quote } from './records'

const readBy = ({ users }: World, organisation: number) =>
  users.where(({ orgId }) => orgId === organisation).map(({ id }) => id)

/** Whoever handles a demand learns of it. */
export function tellHandlers(world: World, { demandId, id, orgId, type, service }: ChildDemand) {
  tell(world, readBy(world, orgId), {
    type: 0,
    title: '收到新需求',
    content: `有新的${service ? '服务' : '物料'}需求等待${type === 1 ? '询价' : '报价'}，请及时处理。`,
    resourceId: `${demandId},${id}`,
  })
}

const correction = (resourceId: string): News => ({
  type: 2,
  title: '报价已更新',
  content: '供应商更新了报价，请查看报价记录。',
  resourceId,
})
export const tellHandlersOfQuote = (world: World, { orgId }: ChildDemand, resourceId: string) =>
  tell(world, readBy(world, orgId), correction(resourceId))

/** Whoever has asked learns what others correct. */
export function tellOfCorrection(world: World, me: User, quote: Quote) {
  const { userId } = world.demands.get(demandOf(world, quote)?.demandId ?? 0) ?? {}
  const line = world.demandLines.get(quote.lineId ?? 0)
  // A quote without a line or a demand ends here in silence, and askers aren't told of what they
  // correct themselves.
  if (line && userId && userId !== me.id) tell(world, [userId], correction(`${line.needId},${line.id}`))
}

/** Whoever has asked learns of the answers. */
export function tellOfQuotes(world: World, { demandId, id, needIds }: ChildDemand) {
  const { userId } = world.demands.get(demandId) ?? {}
  // A need that is gone gives an empty name, but its separator stays.
  const asked = needIds.map((needId) => world.needs.get(needId)?.productName ?? '').join('、')
  tell(world, userId ? [userId] : [], {
    type: 0,
    title: '需求有新的报价',
    content: `您发布的“${asked}”需求收到了新的报价，点击查看详情。`,
    resourceId: `${demandId},${id}`,
  })
}
