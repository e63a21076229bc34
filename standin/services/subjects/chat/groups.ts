/*
 * Manages chat groups: creating them, changing their members, and opening consultations about a
 * product, note or service. Routes check membership or ownership first, then store the change, and
 * membership changes are then announced through the conversations. That order matters, because an
 * announcement reads the stored member list to find its receivers. Consultations reuse a group
 * when the same user asks about the same subject again.
 */
import { HTTPException } from 'hono/http-exception'
import * as v from 'valibot'
import type { GroupMember, ImGroup } from '#contract/records/chat'
import { allowed } from '../../http/allowed'
import { found, refuse } from '../../http/answers'
import { get, post } from '../../http/routes'
import { filled, id, ids, maybe, text } from '../../http/shapes'
import type { World } from '../../world'
import type { User } from '../account/records'
import { customerService, sharedAssistants } from '../account/roles'
import { imUser } from '../account/views'
import { readNote } from '../community/noteWriting'
import type { Conversations } from './conversations'
import type { Group } from './records'

/** Groups and their members. Every change is told to the group. */
export default function groups(world: World, chats: Conversations) {
  const { groups, users, projects, services, products } = world
  // The contract wants the id as text. Members, owner and subject are left out of this view.
  const view = ({ id, name, portraitUri, projectId }: Group): ImGroup => ({
    id: String(id),
    name,
    portraitUri,
    projectId,
  })
  const existing = (id: number) => found(groups.get(id), '群组')
  // Drops repeated ids and those of no existing user, keeping the order of first appearance.
  const known = (wanted: number[]) => [...new Set(wanted)].filter((id) => users.get(id))

  function joined(id: number, user: User) {
    const group = existing(id)
    // Members get the group itself to work on; anyone else is refused with 403. An unknown group
    // has already failed in existing.
    return group.memberIds.includes(user.id) ? group : refuse('你已不在该群聊中', 403)
  }

  function create(ownerId: number, group: Omit<Group, 'id' | 'ownerId'>) {
    // The owner is put first, and naming them again among the members does no harm, as known
    // removes repeats.
    const made = groups.add({ ...group, ownerId, memberIds: known([ownerId, ...group.memberIds]) })
    chats.announce(made.id, ownerId, 'Create')
    return view(made)
  }

  /** One group for each user and subject, with whoever answers for the subject. */
  function consult(me: User, about: Omit<NonNullable<Group['about']>, 'inquirerId'>, name: string, answering: number) {
    // Kind and id must both match, since a note and a product can have the same id. Another user
    // asking about the same subject gets a separate group.
    const same = groups.find(
      (group) => group.about?.kind === about.kind && group.about.id === about.id && group.about.inquirerId === me.id,
    )
    if (same) return view(same)
    // Whoever asks owns the group. If they are also the one who answers, they end up as its single
    // member.
    return create(me.id, { name, portraitUri: '', memberIds: [answering], about: { ...about, inquirerId: me.id } })
  }

  return [
    post('/group/create', v.object({ name: filled, portraitUri: maybe(text), memberLxuUids: ids }), ({ me, body }) =>
      create(me.id, { name: body.name, portraitUri: body.portraitUri ?? '', memberIds: body.memberLxuUids }),
    ),
    post('/group/add', v.object({ groupId: id, memberLxuUids: ids }), ({ me, body }) => {
      const group = joined(body.groupId, me)
      const added = known(body.memberLxuUids).filter((id) => !group.memberIds.includes(id))
      // When all are members already or unknown, nothing is stored and nobody is told.
      if (!added.length) return
      groups.change(group, { memberIds: [...group.memberIds, ...added] })
      chats.announce(group.id, me.id, 'Add', added)
    }),
    post('/group/kick', v.object({ groupId: id, memberLxuUids: ids }), ({ me, body }) => {
      const group = allowed(groups.get(body.groupId), { what: '群组', by: ({ ownerId }) => ownerId === me.id })
      // The owner can't be removed this way, and ids of people outside the group are ignored.
      const gone = group.memberIds.filter((id) => id !== me.id && body.memberLxuUids.includes(id))
      groups.change(group, { memberIds: group.memberIds.filter((id) => !gone.includes(id)) })
      // Those removed are no longer in the member list, so they are passed along to hear of it,
      // too.
      if (gone.length) chats.announce(group.id, me.id, 'Kicked', gone)
    }),
    post('/group/quit', v.object({ groupId: id }), ({ me, body }) => {
      const group = joined(body.groupId, me)
      const memberIds = group.memberIds.filter((id) => id !== me.id)
      // An owner who leaves hands the group to the first remaining member: with members 3, 5 and
      // 8, if owner 3 quits, 5 takes over. As new members are appended, that is the one who has
      // been in longest.
      groups.change(group, { memberIds, ownerId: group.ownerId === me.id ? memberIds[0] : group.ownerId })
      chats.announce(group.id, me.id, 'Quit', [me.id])
    }),
    post('/group/getGroupInfoByIds', v.array(text), ({ body }) =>
      body.flatMap((id) => {
        // Ids come as text here; unknown groups are left out instead of failing the whole list.
        const group = groups.get(Number(id))
        return group ? [view(group)] : []
      }),
    ),
    get('/group/:id', (call) => view(existing(call.id()))),
    get('/group/:id/members', (call): GroupMember[] => {
      const { memberIds, ownerId } = existing(call.id())
      if (!memberIds.includes(call.me.id)) {
        // Sent as an HTTP error of status 500, unlike the refusals elsewhere in these routes.
        throw new HTTPException(500, { message: 'Only group member can get group member info.' })
      }
      // Role 0 marks the owner and 1 everyone else. Members whose user is gone are skipped.
      return memberIds.flatMap((id) => {
        const user = users.get(id)
        return user ? [{ role: id === ownerId ? 0 : 1, user: imUser(user) }] : []
      })
    }),
    get('/codesign/project/getProjectByImGroupId/:id', (call) => {
      // The empty object lets an unknown group end in the same refusal as a group without a
      // project or with one that no longer exists.
      const { projectId } = groups.get(Number(call.text('id'))) ?? {}
      return projectId && projects.get(projectId) ? projectId : refuse('该会话没有关联项目')
    }),

    post('/group/createConsultationGroup', v.object({ productId: id }), ({ me, body: { productId } }) =>
      consult(
        me,
        { kind: 'WHOLESALE_PRODUCT', id: productId },
        found(products.get(productId), '商品').storeName,
        customerService,
      ),
    ),
    post('/group/createNoteArticleConsultationGroup', v.object({ articleId: id }), ({ me, body: { articleId } }) => {
      // The author of the note answers for it, and a note without a title gives the group an empty
      // name.
      const note = readNote(world, articleId, me)
      return consult(me, { kind: 'NOTE_ARTICLE', id: articleId }, note.title ?? '', note.authorId)
    }),
    post('/group/createServiceManagerConsultationGroup', v.object({ articleId: id }), ({ me, body: { articleId } }) => {
      const service = found(services.get(articleId), '服务')
      // The first user found in the service's organisation answers; failing that, the first shared
      // assistant. An id that matches no user is dropped by known, leaving the asker alone in the
      // group.
      const provider = users.find(({ orgId }) => orgId === service.orgId)?.id ?? sharedAssistants[0] ?? 0
      const group = consult(me, { kind: 'SERVICE_MARKET', id: articleId }, service.title, provider)
      // The same id is given under a second name for this route.
      return { ...group, imGroupId: group.id }
    }),
    post(
      '/specmsg/sendSpecMesg',
      v.object({
        imGroupIdStr: id,
        bindingType: v.picklist(['NOTE_ARTICLE', 'SERVICE_MARKET', 'WHOLESALE_PRODUCT']),
        bindingId: id,
      }),
      ({ me, body }) => {
        const group = joined(body.imGroupIdStr, me)
        // Replaces the group's former subject and makes the caller its inquirer. From then on
        // consult finds this group when that user asks about that subject.
        groups.change(group, { about: { kind: body.bindingType, id: body.bindingId, inquirerId: me.id } })
      },
    ),
  ]
}
