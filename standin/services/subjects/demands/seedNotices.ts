import { timeText } from '../../times'
import type { World } from '../../world'
import { concerns } from './needs'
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
  }
  const news = [
    { type: 0, title: '收到新需求', content: '有新的物料需求等待询价，请及时处理。' },
    { type: 2, title: '报价已更新', content: '供应商更新了报价，请查看报价记录。' },
  ]
  for (const demand of ofPlatform)
    for (const { id: userId } of users.where(({ orgId }) => orgId === demand.orgId))
      for (const told of news)
        notices.add({ ...told, userId, resourceId: resourceOf(told.type, demand), status: 0, createTime: timeText() })
}
