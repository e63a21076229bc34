import { expect, test } from 'vitest'
import { keyOf } from './keyOf'

test('a row is known again when it is read anew, also without an id', () => {
  const read = () => ({ nodeId: 1, title: '收纳课' })
  expect(keyOf(read())).toBe(keyOf(read()))
  expect(keyOf({ ...read(), nodeId: 2 })).not.toBe(keyOf(read()))
  expect(keyOf({ id: '7' })).toBe(keyOf({ id: 7, title: '收纳课' }))
})
