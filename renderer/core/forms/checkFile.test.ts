/*
 * Checks which files an accept text lets through, by ending or by media type.
 */
import { expect, test } from 'vitest'
import { ofKind } from './checkFile'

// An empty text splits into one empty ending, which every name has.
test.each([
  ['.png,.jpg', 'A.JPG', '', true],
  ['.png,.jpg', 'saved by Windows.jfif', '', true],
  ['.png,.pdf', 'a.jfif', 'image/jpeg', false],
  ['image/*,.heic', 'a.webp', 'image/webp', true],
  ['image/*,.heic', 'a.heic', '', true],
  ['image/*,.heic', 'a.pdf', 'application/pdf', false],
  ['', 'README', '', true],
])('%j takes %j (%j): %s', (accept, name, type, taken) =>
  expect(ofKind(accept).holds(new File([], name, { type }), 0)).toBe(taken),
)
