import type { Project, ProjectMember } from '#contract/records/project'
import type { World } from '../../world'
import { contactOf } from '../account/contacts'
import { imUser } from '../account/views'
import type { ShowFlatRecord } from '../showflats/records'
import type { ProjectRecord } from './records'

/** What a project shows of other records. */
export function derived(world: World, record: ProjectRecord | ShowFlatRecord, list: string) {
  const owner = world.users.get(record.ownerId)
  const designer = world.users.get(record.designerId ?? record.ownerId)
  const assistList = record.assistIds.flatMap((id): ProjectMember[] => {
    const user = world.users.get(id)
    return user ? [{ ...contactOf(world, user), viewName: user.nickname, headPic: user.avatar }] : []
  })
  return {
    lxuUid: record.ownerId,
    createUser: owner?.nickname ?? '',
    realName: owner?.realName ?? '',
    orgName: world.orgs.get(owner?.orgId ?? 0)?.name,
    assistList,
    projectAssistsIds: record.assistIds,
    houseName: world.estates.get(record.houseId ?? 0)?.name,
    sort: record.order[list] ?? 0,
    designer: designer && imUser(designer),
    designerResponse: designer && { ...imUser(designer), avatar: designer.avatar },
    designerUid: designer?.id,
    designerRealName: designer?.realName,
    designerAvatar: designer?.avatar,
  }
}

export function projectView(world: World, record: ProjectRecord, list = ''): Project {
  const isShowTask = Boolean(world.tasks.find(({ projectId, State }) => projectId === record.id && State < 2))
  // Spread into one another, so many fields take four times as long.
  return Object.assign({}, record, derived(world, record, list), { isShowTask })
}
