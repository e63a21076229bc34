/*
 * Checks that a key depends on what a row says and not on the object that holds it, and that
 * doubles within a list are told apart.
 */
import { expect, test } from 'vitest'
import { keyOf, keysOf } from './keyOf'

test('a row is known again when it is read anew, also without an id', () => {
  const read = () => ({ nodeId: 1, title: '收纳课' })
  expect(keyOf(read())).toBe(keyOf(read()))
  expect(keyOf({ ...read(), nodeId: 2 })).not.toBe(keyOf(read()))
  expect(keyOf({ id: '7' })).toBe(keyOf({ id: 7, title: '收纳课' }))
})

test('no key occurs twice, and lines of several rows keep theirs whatever stands in them', () => {
  const rows = [7, 8, 7, '8', 9].map((id) => ({ id }))
  // The second 7 stands at place 2 and the text '8' at place 3, so these places are added to their
  // keys.
  expect(keysOf(rows)).toEqual(['7', '8', '7 2', '8 3', '9'])
  expect(keysOf([rows, []])).toEqual(keysOf([[], rows]))
})
