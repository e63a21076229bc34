import type { Note, NoteForm } from '#contract/records/note'
import { attachmentsOf } from '@/components/preview/attachments'
import type { UploadEntry } from '@/core/forms/useUploadList'
import { listOf } from '@/core/values/lists'

/** A note as it is written: files and regions as their fields hold them. */
export interface NoteDraft extends Omit<
  NoteForm,
  'id' | 'imageInfo' | 'attachment' | 'province' | 'city' | 'district' | 'enable'
> {
  pictures: UploadEntry[]
  attachments: UploadEntry[]
  region: (number | string)[]
}

export const blank: NoteDraft = {
  nodeSource: '1',
  type: 1,
  pictures: [],
  videoInfo: '',
  coverUrl: '',
  title: '',
  tagIds: [],
  housesId: '',
  modeRoomId: '',
  modeRoomName: '',
  ebDistrictId: '',
  operationUid: '',
  productIds: '',
  desc: '',
  brandId: '',
  attachments: [],
  region: [],
}

/** A stored note, to be changed. Whatever its kind was, it is sent as a personal one: the services keep the kind. */
export const toDraft = (note: Note): NoteDraft => ({
  nodeSource: '1',
  type: note.type,
  pictures: listOf(note.imageInfo).map((url, uid) => ({ url, uid })),
  videoInfo: note.videoInfo ?? '',
  coverUrl: note.coverUrl ?? '',
  title: note.title ?? '',
  tagIds: (note.systemTags ?? []).map(({ id }) => id),
  housesId: note.housesId ?? '',
  modeRoomId: note.modeRoomId ?? '',
  modeRoomName: note.modeRoomName ?? '',
  ebDistrictId: note.ebDistrictId ?? '',
  operationUid: note.operationUid ?? '',
  productIds: (note.productList ?? []).map(({ id }) => id).join(),
  desc: note.desc ?? '',
  brandId: note.brandId ?? '',
  attachments: attachmentsOf(note.attachment).map(({ name, uid, response }) => ({ name, uid, url: response!.result! })),
  region: note.province ? [note.province, note.city ?? '', note.district ?? ''].filter(Boolean) : [],
})

const stored = (entries: UploadEntry[]) =>
  entries.flatMap(({ status, url }) => (!status || status === 'success' ? [url] : [])).join()

/** What is sent: a copy has no id, so that the service makes a new note of it. */
export function toForm(
  { pictures, attachments, region: [province = '', city = '', district = ''], ...draft }: NoteDraft,
  offeredTags: number[] | undefined,
  id?: number | '',
): NoteForm {
  return {
    ...(id !== undefined && { id }),
    ...draft,
    imageInfo: stored(pictures),
    // In the order of their groups, and only what is still offered.
    tagIds: offeredTags?.filter((tag) => draft.tagIds.includes(tag)) ?? draft.tagIds,
    enable: 1,
    attachment: stored(attachments),
    province,
    city,
    district,
  }
}
