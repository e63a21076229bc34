/*
 * Answers requests to list, save, copy, remove and pin show flats, and to look up published ones.
 * A single flat is fetched through one of three lookups: existing takes whoever asks, joined wants
 * a member of the project and owned its owner, the latter two optionally limited to some states.
 * Edits go through add or change, which set the times. Publishing and saving a draft share save
 * and differ just in the status they ask for.
 */
import * as v from 'valibot'
import { allowed } from '../../http/allowed'
import { found, refuse, Said } from '../../http/answers'
import { get, post } from '../../http/routes'
import { id, ids, none, nothing } from '../../http/shapes'
import { timeText } from '../../times'
import type { World } from '../../world'
import type { User } from '../account/records'
import { regions } from '../platform/regions'
import { isMember, isOwner, listKey, matches, ordered, removeProject } from '../projects/owned'
import { blankProject, formFields, projectForm, type ProjectForm, savedFlat } from '../projects/projectForm'
import { flatStates, type ShowFlatRecord } from './records'
import { showFlatView } from './views'

const base = '/codesign/project/modeRoomProject'
const what = '数字板房'
const { draft, designing, underReview, published, rejected } = flatStates
/** Nobody changes what is under review, or what others build on. */
const changeable: number[] = [draft, designing, rejected]

/** Digital show flats as their designers work on them, and as others look them up. */
export default function showFlats(world: World) {
  const { showFlats, estates, bonds } = world
  const existing = (id: number) => found(showFlats.get(id), what)
  const view = (flat: ShowFlatRecord) => showFlatView(world, flat)
  // updateTime comes last, so no caller can set another. Pinning goes round this helper and leaves
  // the time as it was.
  const change = (flat: ShowFlatRecord, changes: Partial<ShowFlatRecord>) =>
    showFlats.change(flat, { ...changes, updateTime: timeText() })

  const joined = (id: number, me: User, from?: number[]) => allowed(showFlats.get(id), { what, by: isMember(me), from })
  const owned = (id: number, me: User, from?: number[]) => allowed(showFlats.get(id), { what, by: isOwner(me), from })

  // Fields after the record win over it: a copied flat gets the new owner, its own times and no
  // pins, while a status in the record replaces the draft. The code is made from the id, which
  // exists only once the flat is stored, hence the second write.
  function add(owner: User, record: Partial<ShowFlatRecord>) {
    const time = timeText()
    const flat = showFlats.add({
      ...blankProject,
      status: draft,
      ...record,
      ownerId: owner.id,
      designerId: undefined,
      order: {},
      code: '',
      createTime: time,
      updateTime: time,
    })
    return showFlats.change(flat, { code: `YB-${flat.id}` })
  }

  /** A stored flat keeps its status, but for a draft that is published: its design begins. */
  function save(me: User, form: ProjectForm, status: number) {
    if (!form.name) refuse('请输入名称')
    const flat = form.id ? joined(form.id, me, changeable) : undefined
    const fields = flat ? savedFlat(form) : formFields(form)
    // The right to an estate is looked at only when the house changes, so a flat can still be
    // saved after its estate was withdrawn from the organisation.
    const estate = fields.houseId === flat?.houseId ? undefined : estates.get(fields.houseId ?? 0)
    if (estate && !estate.orgIds.includes(me.orgId ?? 0)) refuse('您所在的企业未得到该楼盘数字板房的发布权限')
    if (!flat) return add(me, { ...fields, status })
    // Only a draft takes the status asked for. A rejected flat saved as a draft stays rejected,
    // and one in design doesn't fall back.
    return change(flat, { ...fields, status: flat.status === draft ? status : flat.status })
  }

  /** Rejected flats are worked on again; among those under review their owner sees what has become of them. */
  const listedAs = (status: number) => (status === underReview || status === designing ? [status, rejected] : [status])

  const own = (user: User, status: number, code?: string) => {
    const wanted = listedAs(status)
    const rows = showFlats.where(
      (flat) => flat.ownerId === user.id && wanted.includes(flat.status) && matches(flat, code),
    )
    // Pins are kept per user and list: 1 stands here for own flats, 2 below for those that the
    // user assists with.
    return ordered(rows, listKey(user.id, 1))
  }

  return [
    get(`${base}/getOwnProjects`, (call) =>
      call.page(own(call.me, Number(call.query.status ?? designing), call.query.code), view),
    ),
    get(`${base}/getAttendProjects/:status`, (call) => {
      const { code, keywords } = call.query
      const list = listKey(call.me.id, 2)
      const wanted = listedAs(call.id('status'))
      const rows = showFlats.where(
        (flat) =>
          flat.assistIds.includes(call.me.id) && wanted.includes(flat.status) && matches(flat, code || keywords),
      )
      return call.page(ordered(rows, list), (flat) => showFlatView(world, flat, list)).rows
    }),
    get(`${base}/projectDetail/:id`, (call) => view(existing(call.id()))),
    post(`${base}/publishProject`, projectForm, ({ me, body }) => view(save(me, body, designing))),
    post(`${base}/saveDraft`, projectForm, ({ me, body }) => view(save(me, body, draft))),
    post(`${base}/duplicateAsDraft/:id`, nothing, (call) => {
      const flat = existing(call.id())
      // Anyone may copy a published flat, but in other states only a member. The id is left out so
      // that the copy gets its own.
      const { id: _, ...copied } = flat.status === published ? flat : joined(flat.id, call.me)
      return view(add(call.me, { ...copied, name: `${copied.name}-副本`, status: draft }))
    }),
    post(`${base}/remove/:id`, nothing, (call) => {
      const flat = joined(call.id(), call.me)
      // An owner has the flat removed, and only in a changeable state; another member merely
      // leaves it, in any state.
      if (flat.ownerId === call.me.id) removeProject(world, owned(flat.id, call.me, changeable))
      else change(flat, { assistIds: flat.assistIds.filter((id) => id !== call.me.id) })
    }),
    post(`${base}/del/:id`, nothing, (call) => removeProject(world, owned(call.id(), call.me, [draft]))),
    get(`${base}/topProject/:id`, (call) => {
      const flat = owned(call.id(), call.me)
      const list = listKey(call.me.id, 1)
      // Flats never pinned in this list count as 0. With pins of 0, 3 and 1 the flat gets 4, one
      // above the highest.
      const highest = Math.max(0, ...showFlats.all().map(({ order }) => order[list] ?? 0))
      showFlats.change(flat, { order: { ...flat.order, [list]: highest + 1 } })
      return new Said('置顶成功')
    }),

    post('/api/front/room/collection/pageList', v.looseObject({ uid: none(id) }), (call) => {
      // Without a uid it is the caller's own collection; what was collected last comes first.
      const uid = call.body.uid ?? call.me.id
      const rows = bonds.where(({ userId, kind, of }) => userId === uid && kind === 'collect' && of === 'room')
      return call.page(rows.toReversed(), ({ target }) => ({ modeRoomId: target }))
    }),
    post(`${base}/queryRoomProject`, v.object({ idList: ids }), ({ body }) =>
      body.idList.flatMap((id) => showFlats.get(id) ?? []).map(view),
    ),
    get('/codesign/project/notifyGetProIDFromDProID/:id', (call) => existing(call.id()).id),
    post(`${base}/findRoomList`, v.object({ houseId: id }), ({ body }) =>
      showFlats.where(({ houseId, status }) => houseId === body.houseId && status === published).map(view),
    ),
    get(`${base}/list/tree`, () => regions),
    get(`${base}/queryHouseDetail/:id`, (call) => found(estates.get(call.id()), '楼盘')),
  ]
}
