/*
 * Decides which projects and show flats a manager may look over, and lists them. The request body
 * doubles as the scope: checkScope refuses it unless both the caller's place and their menu paths
 * fit, then inScope turns the same scope into a test on user ids, put to owners or to
 * collaborators. projectSeenBy goes the other way, from one record to whichever of the reader's
 * possible scopes covers it.
 */
import * as v from 'valibot'
import type { ProjectMember } from '#contract/records/project'
import { allowed } from '../../http/allowed'
import { refuse } from '../../http/answers'
import { type Call, post } from '../../http/routes'
import { id, maybe, none, text } from '../../http/shapes'
import type { World } from '../../world'
import type { User } from '../account/records'
import { allowedPaths } from '../account/menus'
import type { ShowFlatRecord } from '../showflats/records'
import { showFlatView } from '../showflats/views'
import { isMember, listKey, matches, type Owned, projectOrFlat } from './owned'
import type { ProjectRecord } from './records'
import { projectView } from './views'

/** Whose projects a manager looks over: their organisation's, their business circle's, or everybody's. */
interface Scope {
  orgId?: number
  districtId?: number
}
const overview = v.object({
  queryType: maybe(text),
  statusList: maybe(v.array(id)),
  orgId: none(id),
  districtId: none(id),
  keyWord: maybe(text),
})
type Overview = v.InferOutput<typeof overview>

/** Managers look over their own organisation or business circle; only the platform's look over everybody. */
function mayOversee({ orgs }: World, { orgId, districtId }: Scope, me: User) {
  // The organisation is looked at first, and 0 counts as not given. A caller from organisation 7
  // who asks for orgId 7 also needs the path of list 1 or 4; a district needs list 2. With neither
  // given, the place always fits and the path of list 3 alone decides.
  const isTheirs = orgId ? orgId === me.orgId : !districtId || districtId === orgs.get(me.orgId ?? 0)?.districtId
  const lists = orgId ? [1, 4] : districtId ? [2] : [3]
  const paths = allowedPaths(me.role)
  return isTheirs && lists.some((id) => paths.has(`/chat/projectList?id=${id}`))
}
export function checkScope(world: World, scope: Scope, me: User) {
  if (!mayOversee(world, scope, me)) refuse('您没有查看权限', 403)
}

/**
 * An empty scope counts everybody, even an id without a user, so a scope has to pass mayOversee
 * before this test is used. With a number set, users without an organisation drop out, since their
 * org is undefined.
 */
const inScope = ({ users, orgs }: World, { orgId, districtId }: Scope) => {
  return (userId: number) => {
    const org = orgs.get(users.get(userId)?.orgId ?? 0)
    return (!orgId || org?.id === orgId) && (!districtId || org?.districtId === districtId)
  }
}

/** A project or show flat to be read: by those who work on it, and by managers who look it over. */
export function projectSeenBy(world: World, me: User, id: number) {
  // For a reader without an organisation the first two scopes hold undefined and work like the
  // empty one, so they too depend on the path of list 3.
  const scopes = [{ orgId: me.orgId }, { districtId: world.orgs.get(me.orgId ?? 0)?.districtId }, {}]
  const theirs = scopes.filter((scope) => mayOversee(world, scope, me))
  const isOverseen = ({ ownerId, assistIds }: Owned) =>
    theirs.some((scope) => [ownerId, ...assistIds].some(inScope(world, scope)))
  const by = (project: Owned) => isMember(me)(project) || isOverseen(project)
  return allowed(projectOrFlat(world, id), { what: '项目', by })
}

/** Projects and show flats that managers look over, by who made them or takes part in them. */
export default function overseenProjects(world: World) {
  const { projects, showFlats } = world

  function overseen<T extends ProjectRecord | ShowFlatRecord>(
    records: T[],
    { body: asked, me }: Call<Overview>,
    peopleOf: (record: T) => number[],
  ) {
    checkScope(world, asked, me)
    const counts = inScope(world, asked)
    // One person in scope is enough for a record to be listed. Leaving out statusList allows each
    // status, but an empty array matches none, because includes then gives false and not
    // undefined.
    return records
      .filter(
        (record) =>
          peopleOf(record).some(counts) &&
          (asked.statusList?.includes(record.status) ?? true) &&
          matches(record, asked.keyWord ?? ''),
      )
      .toReversed()
  }
  const makers = ({ ownerId }: ProjectRecord | ShowFlatRecord) => [ownerId]
  const assistants = ({ assistIds }: ProjectRecord | ShowFlatRecord) => assistIds

  /** The first collaborator in scope is the one for whom a project stands in the list. */
  const withAssist = <T extends { assistList: ProjectMember[] }>(row: T, { body }: Call<Overview>) => {
    const counts = inScope(world, body)
    return { ...row, assist: row.assistList.find(({ lxuUid }) => counts(lxuUid)) }
  }
  const withEstate = (flat: ShowFlatRecord) => ({
    ...showFlatView(world, flat),
    houseDetailResponse: world.estates.get(flat.houseId ?? 0),
  })

  return [
    post('/codesign/project/projectsPage', overview, (call) =>
      call.page(overseen(projects.all(), call, makers), (project) =>
        projectView(world, project, listKey(call.me.id, 1)),
      ),
    ),
    post('/codesign/project/getAttendProjectPageByOrgId', overview, (call) =>
      call.page(overseen(projects.all(), call, assistants), (project) => withAssist(projectView(world, project), call)),
    ),
    post('/codesign/project/modeRoomProject/ownProjects', overview, (call) =>
      call.page(overseen(showFlats.all(), call, makers), withEstate),
    ),
    post('/codesign/project/modeRoomProject/attendProjects', overview, (call) =>
      call.page(overseen(showFlats.all(), call, assistants), (flat) => withAssist(withEstate(flat), call)),
    ),
  ]
}
