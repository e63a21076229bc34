/*
 * Takes one stored note through `toDraft` and `toForm` and checks what survives the way and what
 * is changed: kind, tags, id and files. The cases share the note and vary what they hand to
 * `toForm`.
 */
import { expect, test } from 'vitest'
import type { Note } from '#contract/records/note'
import { toDraft, toForm } from './noteForm'

const note: Note = {
  id: 7,
  title: '把阳台变成咖啡角',
  desc: '<p>一张小圆桌</p>',
  type: 1,
  nodeSource: '2',
  status: 4,
  createBy: 1,
  createTime: '2026-05-01 10:00:00',
  imageInfo: 'a.png,b.png',
  attachment: 'files/报价单.xlsx',
  province: '330000',
  city: '330100',
  district: '330108',
  systemTags: [
    { id: 3, name: '阳台' },
    { id: 9, name: '不再提供' },
    { id: 1, name: '奶油风' },
  ],
  housesId: 12,
  operationUid: 5,
}

test('a note that is saved untouched is sent as it was loaded, but for tags that are offered no more', () => {
  // The result follows the order of the offered tags: 3, 9, 1 filtered by 1, 2, 3 gives 1, 3. The
  // kind '2' becomes '1'.
  const form = toForm(toDraft(note), [1, 2, 3], 7)
  const { title, desc, type, imageInfo, attachment, province, city, district, housesId, operationUid } = note
  const kept = { title, desc, type, imageInfo, attachment, province, city, district, housesId, operationUid }
  expect(form).toMatchObject({ ...kept, id: 7, nodeSource: '1', tagIds: [1, 3], enable: 1, modeRoomId: '' })
})

test('a note keeps its tags when it is not known which are offered', () => {
  // Without a list there is nothing to filter by, so the note's own order stays.
  expect(toForm(toDraft(note), undefined, 7).tagIds).toEqual([3, 9, 1])
})

test('a copy has an empty id, a new note none', () => {
  const draft = toDraft(note)
  // Only undefined leaves the key out; an empty string is sent.
  expect(toForm(draft, [], '').id).toBe('')
  expect(toForm(draft, [])).not.toHaveProperty('id')
})

test('only files that have arrived are sent, in their order', () => {
  const pictures = [
    { url: 'blob:1', status: 'padding' as const },
    { url: 'c.png', status: 'success' as const },
    { url: 'a.png' },
  ]
  // An entry without a status counts as stored already, so 'a.png' is kept.
  expect(toForm({ ...toDraft(note), pictures }, []).imageInfo).toBe('c.png,a.png')
})
