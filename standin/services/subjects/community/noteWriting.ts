import * as v from 'valibot'
import { allowed } from '../../http/allowed'
import { found, refuse } from '../../http/answers'
import { get, post, put } from '../../http/routes'
import { filled, id, ids, maybe, none, nothing, text } from '../../http/shapes'
import { timeText } from '../../times'
import type { World } from '../../world'
import type { User } from '../account/records'
import { noteStates, type Note } from './records'

const { published, withdrawn, draft } = noteStates

const noteForm = v.looseObject({
  id: none(id),
  nodeSource: v.picklist(['1', '2', '3']),
  type: v.picklist([1, 2]),
  title: filled,
  imageInfo: maybe(text),
  videoInfo: maybe(text),
  coverUrl: maybe(text),
  attachment: maybe(text),
  desc: maybe(text),
  tagIds: maybe(ids),
  productIds: maybe(text),
  brandId: none(id),
  housesId: none(id),
  modeRoomId: none(id),
  modeRoomName: maybe(text),
  ebDistrictId: none(id),
  operationUid: none(id),
  province: maybe(text),
  city: maybe(text),
  district: maybe(text),
})
type NoteForm = v.InferOutput<typeof noteForm>

const fieldsOf = (form: NoteForm) => ({
  type: form.type,
  title: form.title,
  imageInfo: form.imageInfo ?? '',
  videoInfo: form.videoInfo ?? '',
  coverUrl: form.coverUrl ?? '',
  attachment: form.attachment ?? '',
  desc: form.desc ?? '',
  tagIds: form.tagIds ?? [],
  productIds: (form.productIds ?? '').split(',').filter(Boolean).map(Number),
  brandId: form.brandId,
  housesId: form.housesId,
  modeRoomId: form.modeRoomId,
  modeRoomName: form.modeRoomName ?? '',
  ebDistrictId: form.ebDistrictId,
  operationUid: form.operationUid,
  province: form.province ?? '',
  city: form.city ?? '',
  district: form.district ?? '',
})

/** Administrators look after the notes of their organisation. */
const managers = ['BUSS_DISTRICT_ADMINS', 'SMALL_ADMIN']
export const manages = ({ id, orgId, role }: User) => {
  const isManager = orgId !== undefined && managers.includes(role)
  return (note: Note) => note.authorId === id || (isManager && note.orgId === orgId)
}

/** Drafts and what was taken down are read by nobody else. */
export const mayRead = (me: User) => {
  const isManaged = manages(me)
  return (note: Note) => note.status === published || isManaged(note)
}

/** A note that somebody may read. */
export function readNote({ notes }: World, id: number, me: User) {
  const note = found(notes.get(id), '笔记')
  return mayRead(me)(note) ? note : refuse('该笔记已下架或尚未发布')
}

/** Notes as their authors write, publish, withdraw and delete them. */
export default function noteWriting({ notes }: World) {
  const existing = (noteId: number, me: User, from?: Note['status'][]) => {
    const note = notes.get(noteId)
    return allowed(note, { what: note?.campaign ? '活动' : '笔记', by: manages(me), from })
  }
  const change = (note: Note, changes: Partial<Note>) => notes.change(note, { ...changes, updateTime: timeText() })

  /** A note keeps its kind, whatever a later form says. */
  function save(me: User, form: NoteForm, status: Note['status']) {
    if (form.type === 1 ? !form.imageInfo : !form.videoInfo) refuse(form.type === 1 ? '请上传图片' : '请上传视频')
    const fields = fieldsOf(form)
    // What people read can't become a draft again.
    if (form.id) return change(existing(form.id, me, status === draft ? [draft] : undefined), { ...fields, status })
    const { nodeSource } = form
    const orgId = nodeSource === '1' ? undefined : me.orgId
    return notes.add({
      ...fields,
      nodeSource,
      orgId,
      status,
      authorId: me.id,
      createTime: timeText(),
      updateTime: timeText(),
    })
  }

  return [
    post('/api/front/node/releaseNode', noteForm, ({ me, body }) => save(me, body, published).id),
    post('/api/front/node/draftNode', noteForm, ({ me, body }) => save(me, body, draft).id),
    put('/api/front/node/release', nothing, (call) => {
      change(existing(call.id(), call.me, [draft, withdrawn]), { status: published })
    }),
    put('/api/front/node/cancelRelease', nothing, (call) => {
      change(existing(call.id(), call.me, [published]), { status: withdrawn })
    }),
    get('/api/front/node/delete', (call) => notes.remove(existing(call.id(), call.me, [draft]))),
  ]
}
