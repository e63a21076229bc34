/*
 * Lists a user's projects and remembers which one they work on. The plain lists and searches go
 * through listed, which keeps one filtered and sorted result, while each route does its own paging
 * and turns records into views. The list type, 1 for own and 2 for joined, picks both the test for
 * belonging and the key of the user's own sorting. Delivered projects and those of an
 * organisation's consultants are filtered afresh on each call. The chosen project is stored under
 * the user's id and looked up anew whenever it is asked for.
 */
import * as v from 'valibot'
import type { ProjectEntry } from '#contract/records/project'
import { here } from '../../http/addresses'
import { Said } from '../../http/answers'
import { get, post, put } from '../../http/routes'
import { id, maybe, none, nothing, text } from '../../http/shapes'
import type { World } from '../../world'
import type { User } from '../account/records'
import type { ShowFlatRecord } from '../showflats/records'
import { showFlatView } from '../showflats/views'
import { checkScope } from './overseenProjects'
import { listKey, matches, ordered, projectOf } from './owned'
import type { ProjectRecord } from './records'
import { projectView } from './views'

/** Lists of design projects, and the one that a user works on. */
export default function projectLists(world: World) {
  const { projects, showFlats, users, selected } = world

  const isOwn = ({ ownerId }: ProjectRecord, { id }: User) => ownerId === id
  // Leaving out the owner keeps the two lists apart, so a search that joins them shows no project
  // twice.
  const isJoined = ({ ownerId, assistIds }: ProjectRecord, { id }: User) => ownerId !== id && assistIds.includes(id)

  /** The list asked for last: its further pages come from it, as long as no project has changed. */
  let latest = { key: '', rows: [] as ProjectRecord[] }

  /** Own projects (type 1) or joined ones (2). Copies of delivered projects and reference schemes have other lists. */
  function listed(type: 1 | 2, user: User, status: number, words = '') {
    // One result is kept for all users together, so everything that shapes it must be in the key,
    // as in "12,1,7,1,sofa" for version 12, own projects, user 7, status 1 and the words. A new
    // filter in list needs its place here too.
    const key = [projects.version, type, user.id, status, words].join()
    if (latest.key !== key) latest = { key, rows: list(type, user, status, words) }
    // Callers share this array until the key changes: filter or map it, since sorting it in place
    // would disturb the pages that follow.
    return latest.rows
  }
  function list(type: 1 | 2, user: User, status: number, words: string) {
    const belongs = type === 1 ? isOwn : isJoined
    const rows = projects.where(
      (project) =>
        project.status === status &&
        belongs(project, user) &&
        project.deliveryStatus !== 2 &&
        !project.parentId &&
        matches(project, words),
    )
    return ordered(rows, listKey(user.id, type))
  }
  const viewFor = (user: User, type: number) => (project: ProjectRecord) =>
    projectView(world, project, listKey(user.id, type))

  /** A search finds own and joined projects. */
  const found = (me: User, status: number, words?: string) =>
    ([1, 2] as const).flatMap((type) => listed(type, me, status, words).map(viewFor(me, type)))

  return [
    // These two answer with the rows alone.
    get(
      '/codesign/project/getOwnProjects/:status',
      (call) => call.page(listed(1, call.me, call.id('status')), viewFor(call.me, 1)).rows,
    ),
    get(
      '/codesign/project/getAttendProjects/:status',
      (call) => call.page(listed(2, call.me, call.id('status')), viewFor(call.me, 2)).rows,
    ),
    get('/codesign/project/getOwnProjectsPage', (call) => {
      const { status = '1', code, queryType } = call.query
      const rows = listed(1, call.me, Number(status), code)
      // Narrowing by type happens after listed, so queryType needs no place in its key.
      return call.page(queryType ? rows.filter(({ type }) => type === Number(queryType)) : rows, viewFor(call.me, 1))
    }),
    get('/codesign/project/getAttendProjectPage', (call) => {
      const { status = '1', code, queryType, orgId } = call.query
      // Only queryType 4 asks for an organisation's consultants; other values are ignored and give
      // the joined projects.
      if (queryType !== '4') return call.page(listed(2, call.me, Number(status), code), viewFor(call.me, 2))
      // Must come before the rows are gathered, as they belong to other people. Without an orgId,
      // Number gives NaN: the scope then counts as empty, and no consultant matches.
      checkScope(world, { orgId: Number(orgId) }, call.me)
      const consultants = new Set(
        users.where((user) => user.role === 'SHIZHUANG_GUWEN' && user.orgId === Number(orgId)).map(({ id }) => id),
      )
      // Unlike the joined list, this one takes projects of each status, and copies of delivered
      // ones as well.
      const rows = projects.where(
        (project) => project.assistIds.some((id) => consultants.has(id)) && matches(project, code),
      )
      return call.page(rows.toReversed(), viewFor(call.me, 2))
    }),
    post('/codesign/project/searchByCode/:status', none(text), (call) => found(call.me, call.id('status'), call.body)),
    post('/codesign/project/searchByCodeNew/:status', v.object({ keywords: maybe(text) }), (call) =>
      found(call.me, call.id('status'), call.body.keywords ?? ''),
    ),
    post(
      '/codesign/deliveryProject/getDeliveryProjectsPage',
      v.looseObject({ code: maybe(text), deliveryStatus: id }),
      (call) => {
        const { code, deliveryStatus } = call.body
        // Status 0 is seen by the maker, other values by the owner. With maker 5 and owner 9, a
        // project at 0 is listed for user 5 and one at 2 for user 9.
        const rows = projects.where(
          (project) =>
            project.deliveryStatus === deliveryStatus &&
            (deliveryStatus === 0 ? project.makerId : project.ownerId) === call.me.id &&
            matches(project, code ?? ''),
        )
        return call.page(rows.toReversed(), viewFor(call.me, 1))
      },
    ),

    get('/codesign/project/countProjectAndRoom', () => projects.size + showFlats.size),

    post('/codesign/project/getUserProjectGroup', nothing, ({ me }) => {
      // The type goes into the entry and also picks the user's place for it: for user 7 a show
      // flat reads order["7.3"], and without a place sort is 0.
      const entryOf =
        (type: 1 | 2 | 3) =>
        ({ id, code, name, order }: ProjectRecord | ShowFlatRecord): ProjectEntry => ({
          id,
          code,
          name,
          sort: order[listKey(me.id, type)] ?? 0,
          type,
        })
      // Only records of status 1 are grouped. Projects arrive sorted by listed, while show flats
      // keep the order of their store and rely on sort alone.
      return [
        ...listed(1, me, 1).map(entryOf(1)),
        ...listed(2, me, 1).map(entryOf(2)),
        ...showFlats.where((flat) => flat.ownerId === me.id && flat.status === 1).map(entryOf(3)),
      ]
    }),
    get('/codesign/project/getUidSelectProject', ({ me }) => {
      const choice = selected.get(me.id)
      if (!choice) return null
      // The choice holds just an id, and the record may have been removed since; then neither
      // lookup finds it and the answer is null.
      const project = projects.get(choice.projectId)
      const flat = showFlats.get(choice.projectId)
      const record = project ? viewFor(me, choice.type)(project) : flat && showFlatView(world, flat)
      // The type of the choice replaces the record's own field of that name, so the screen learns
      // which list it was chosen from.
      return record ? { ...record, type: choice.type } : null
    }),
    put('/codesign/project/saveSelectProject', nothing, (call) => {
      // Looked up through projectOf so that only somebody who works on it can choose it.
      const { id: projectId } = projectOf(world, call.id('projectId'), call.me)
      selected.add({ id: call.me.id, projectId, type: call.id('type') })
    }),
    get('/codesign/project/getTaskFromDProIDUrl', () => new Said(`${here}/tasks/`)),
  ]
}
