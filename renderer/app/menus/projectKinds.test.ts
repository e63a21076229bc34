import { expect, test } from 'vitest'
import type { Project } from '#contract/records/project'
import { kindsFor, labelOf } from './projectKinds'

test.each([
  ['DESIGNER', [], ['我的项目', '参与项目', '我设计的数字板房']],
  ['DESIGNER', ['/chat/deliveryProject'], ['我的项目', '参与项目/交付项目', '我设计的数字板房']],
  ['SHIZHUANG_GUWEN', [], ['我的项目', '我的客户']],
  ['SHIZHUANG_GUWEN', ['/chat/deliveryProject'], ['我的项目', '参与项目/交付项目']],
] as const)('%s with %j chooses from %j', (role, permitted, labels) => {
  expect(kindsFor(role, permitted).map(({ label }) => label)).toEqual(labels)
})

test.each([
  [0, '0/LX-1/云栖里'],
  [undefined, 'LX-1/云栖里'],
])('a project at place %s is labelled %s', (sort, label) => {
  expect(labelOf({ sort, code: 'LX-1', name: '云栖里' } as Project)).toBe(label)
})
