import { allowed } from '../../http/allowed'
import type { World } from '../../world'
import { mentions } from '../../words'
import type { User } from '../account/records'

/** What design projects and show flats have in common: an owner, collaborators, and places in people's lists. */
export interface Owned {
  ownerId: number
  /** Who designs it, unless its owner does; 0 is nobody. */
  designerId?: number
  assistIds: number[]
  /** Its place in a user's list, by `listKey`; larger values stand earlier. */
  order: Record<string, number>
}

/** What the services work out from other records each time they show a project. */
export type Derived =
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

/** Own projects are list 1, joined ones list 2. */
export const listKey = (userId: number, type: number) => `${userId}.${type}`

export const isOwner =
  ({ id }: User) =>
  ({ ownerId }: Owned) =>
    ownerId === id

/** Owner, collaborator, or who makes a project for its owner. */
export const isMember =
  ({ id }: User) =>
  ({ ownerId, assistIds, makerId }: Owned & { makerId?: number }) =>
    ownerId === id || makerId === id || assistIds.includes(id)

/** Many operations take either: no project and show flat have an id in common. */
export const projectOrFlat = ({ projects, showFlats }: World, id: number) => projects.get(id) ?? showFlats.get(id)

/** The same, for those who work on it. */
export const projectOf = (world: World, id: number, me: User) =>
  allowed(projectOrFlat(world, id), { what: '项目', by: isMember(me) })

/** Nobody quotes any more for what a deleted one needed. Its order links see for themselves that it is gone. */
export function removeProject({ projects, showFlats, demands, childDemands }: World, { id }: { id: number }) {
  for (const child of childDemands.where(({ demandId }) => demands.get(demandId)?.projectId === id))
    childDemands.change(child, { ended: true })
  const [project, flat] = [projects.get(id), showFlats.get(id)]
  if (project) projects.remove(project)
  if (flat) showFlats.remove(flat)
}

/** Newest first, but for those that the user gave a place. */
export const ordered = <T extends Owned>(records: T[], list: string) =>
  records.toReversed().sort((a, b) => (b.order[list] ?? 0) - (a.order[list] ?? 0))

export const matches = ({ name, code }: { name: string; code: string }, words = '') => mentions(words, name, code)
