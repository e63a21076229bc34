import { expect, test } from 'vitest'
import { actionNames, type EditorMode, editorRights } from './rights'

const [waits, decided] = [{ status: 2 }, { status: 3, decided: true }]

test.each<[string, EditorMode, Parameters<typeof editorRights>[1], string[], string]>([
  ['a new one', -1, {}, ['保存草稿', '确定创建'], 'members'],
  ['a draft', 0, { status: 0 }, ['删除', '保存草稿', '发布项目'], 'members'],
  ['one in design', 1, { status: 1 }, ['删除', '复制', '提交审核', '更新'], 'members'],
  ['a rejected one', 4, { status: 4 }, ['删除', '复制', '更新', '再次提审'], 'members status'],
  ['one under review', 2, waits, [], 'readOnly opens members status'],
  ['a published one', 3, { status: 3 }, [], 'readOnly opens members status'],
  ['one of the market', 2.1, { status: 3 }, [], 'readOnly members placeFixed'],
  ['one to decide on', 4.1, waits, ['审核'], 'readOnly opens members placeFixed'],
  ['one decided on', 4.1, decided, [], 'readOnly opens members placeFixed'],
  ['one that the user takes part in', 10, { status: 1 }, ['更新'], ''],
])('what can be done with %s', (_, mode, flat, actions, further) => {
  const { actions: offered, readOnly, mayOpen, mayChooseMembers, showsStatus, placeIsFixed } = editorRights(mode, flat)
  const may = { readOnly, opens: mayOpen, members: mayChooseMembers, placeFixed: placeIsFixed, status: showsStatus }
  const names = ['readOnly', 'opens', 'members', 'placeFixed', 'status'] as const
  expect(offered.map((action) => actionNames[action])).toEqual(actions)
  expect(names.filter((name) => may[name])).toEqual(names.filter((name) => further.split(' ').includes(name)))
})
