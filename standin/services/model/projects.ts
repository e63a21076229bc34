import type { Project, ProjectMember, ShowFlatProject, ShowFlatReview } from '#contract/records/project'
import type { Stored } from '../store/collection'
import { contactOf } from './contacts'
import type { User } from './people'
import { blankProject } from './projectForm'
import { imUser } from './views'
import type { World } from './world'

/** What the services work out from other records each time they show a project. */
type Derived =
  | 'lxuUid'
  | 'createUser'
  | 'realName'
  | 'orgName'
  | 'assistList'
  | 'projectAssistsIds'
  | 'houseName'
  | 'sort'
  | 'isShowTask'
  | 'designer'
  | 'designerResponse'
  | 'designerUid'
  | 'designerRealName'
  | 'designerAvatar'

interface Owned {
  ownerId: number
  assistIds: number[]
  /** Its place in a user's list, by `listKey`; larger values stand earlier. */
  order: Record<string, number>
}

export interface ProjectRecord extends Omit<Project, Derived>, Owned {
  /** Who made it for the owner. */
  makerId?: number
  originallyProjectId?: number
  /** The project whose reference scheme it is. */
  parentId?: number
  /** Who leads its team in the companion client. */
  teamAdminId?: number
}

export interface ShowFlatRecord extends Omit<ShowFlatProject, Derived>, Owned {}

export type Review = Pick<ShowFlatReview, 'id' | 'modeRoomId' | 'status' | 'createTime' | 'auditTime' | 'remark'>

/** The project that a user works on; the id is the user's. */
export interface Selection extends Stored {
  projectId: number
  /** 1 own, 2 joined, 3 a show flat. */
  type: number
}

/** The states of a show flat. */
export const flatStates = { draft: 0, designing: 1, underReview: 2, published: 3, rejected: 4 } as const

/** Ids above it are show flats'. */
export const lastProjectId = 1_000_000

/** Own projects are list 1, joined ones list 2. */
export const listKey = (userId: number, type: number) => `${userId}.${type}`

/** Owner, collaborator, or who makes a project for its owner. */
export const isMember = ({ ownerId, assistIds, makerId }: Owned & { makerId?: number }, { id }: User) =>
  ownerId === id || makerId === id || assistIds.includes(id)

/** Time as the services write it. */
export const timeText = (time = new Date()) => time.toLocaleString('sv-SE')

function derived(world: World, record: ProjectRecord | ShowFlatRecord, list: string) {
  const owner = world.users.get(record.ownerId)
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
    designer: owner && imUser(owner),
    designerResponse: owner && { ...imUser(owner), avatar: owner.avatar },
    designerUid: owner?.id,
    designerRealName: owner?.realName,
    designerAvatar: owner?.avatar,
  }
}

export function projectView(world: World, record: ProjectRecord, list = ''): Project {
  const isShowTask = Boolean(world.tasks.find(({ projectId, State }) => projectId === record.id && State < 2))
  return { ...record, ...derived(world, record, list), isShowTask }
}

export const showFlatView = (world: World, record: ShowFlatRecord, list = ''): ShowFlatProject => ({
  ...record,
  ...derived(world, record, list),
})

/** Newest first, but for those that the user gave a place. */
export const ordered = <T extends Owned>(records: T[], list: string) =>
  records.toReversed().sort((a, b) => (b.order[list] ?? 0) - (a.order[list] ?? 0))

/** A new project of that owner, with a number of its own. */
export function makeProject({ projects }: World, ownerId: number, record: Partial<ProjectRecord>) {
  const time = timeText()
  const project = projects.add({
    ...blankProject,
    type: 0,
    status: 0,
    deliveryStatus: null,
    ...record,
    ownerId,
    order: {},
    code: '',
    createTime: time,
    updateTime: time,
  })
  return projects.change(project, { code: record.code ?? `LX-${100000 + project.id}` })
}
