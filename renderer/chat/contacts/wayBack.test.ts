/*
 * Checks which form waits while the address book is open, and where its editor is found
 * afterwards.
 */
import { expect, test } from 'vitest'
import { parkedKey, wayBack } from './wayBack'

// With both parameters set, `project` wins.
test.each([
  [{ project: '1', houses: '1' }, 'ruleForm'],
  [{ houses: '1' }, 'ruleForm_houses'],
  [{ houses: '2' }, 'ruleForm_download'],
  [{}, undefined],
])('%o waits as %s', (query, key) => expect(parkedKey(query)).toBe(key))

// `isCircle` outranks `isCircleLibrary`, and an empty result means the page before. `index_type`
// counts only together with an `id`: without one, the last row leads to -1 instead of 3.
test.each([
  ['ruleForm', {}, { to: '/chat/project?showProject=1' }],
  ['ruleForm_download', { id: 5, isCircle: true }, { to: '/chat/templateroom?houses=2' }],
  ['ruleForm_houses', { id: 5, isCircle: true, isCircleLibrary: true }, {}],
  ['ruleForm_houses', { id: 5, isCircleLibrary: true }, { tell: true }],
  ['ruleForm_houses', { id: 5, index_type: 3 }, { to: '/chat/templateroom?houses=3' }],
  ['ruleForm_houses', { isCircle: true }, {}],
  ['ruleForm_houses', { isCircleLibrary: true }, { tell: true }],
  ['ruleForm_houses', { index_type: 3 }, { to: '/chat/templateroom?houses=-1' }],
] as const)('%s with %o leads back to %o', (key, form, way) =>
  expect(wayBack(key, form, ['/chat/project', '/chat/myProject'])).toEqual(way),
)

// The rows above permit both pages and get `/chat/project`; the plain one is only the fallback.
test('who has no workspace is led back to the plain page of projects', () => {
  expect(wayBack('ruleForm', {}, ['/chat/myProject'])).toEqual({ to: '/chat/myProject?showProject=1' })
})
