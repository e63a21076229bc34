// @vitest-environment jsdom
import { expect, test } from 'vitest'
import { kindsFor } from './projectKinds'

// The last row shows which label wins: once the delivery page is permitted, the second kind reads
// 参与项目/交付项目 for SHIZHUANG_GUWEN too, and 我的客户 gives way.
test.each([
  ['DESIGNER', [], ['我的项目', '参与项目', '我设计的数字板房']],
  ['DESIGNER', ['/chat/deliveryProject'], ['我的项目', '参与项目/交付项目', '我设计的数字板房']],
  ['SHIZHUANG_GUWEN', [], ['我的项目', '我的客户']],
  ['SHIZHUANG_GUWEN', ['/chat/deliveryProject'], ['我的项目', '参与项目/交付项目']],
] as const)('%s with %j chooses from %j', (role, permitted, labels) => {
  expect(kindsFor(role, permitted).map(({ label }) => label)).toEqual(labels)
})

// The first row permits the pages in the opposite order to its result: the order within
// `projectPages` decides, not that of the permissions.
test.each([
  [
    ['/chat/participant', '/chat/designProject'],
    ['/chat/designProject', '/chat/participant'],
  ],
  [['/chat/myclient'], ['/chat/myclient', '/chat/myclient']],
  [['/chat/designProject'], ['/chat/designProject', undefined]],
])('who may open %j sees projects of both kinds at %j', (permitted, pages) => {
  // The third kind is cut off because it has no `details`.
  expect(
    kindsFor('DESIGNER', permitted)
      .slice(0, 2)
      .map(({ details }) => details),
  ).toEqual(pages)
})
