/*
 * Checks that separators, invisible marks and the country code go, while a slash between two
 * numbers stays.
 */
import { expect, test } from 'vitest'
import { phoneIn } from './phone'

test.each([
  ['138 0013 8000', '13800138000'],
  ['+86 138-0013-8000', '13800138000'],
  ['\u202d138\u00a00013\u00a08000\u202c', '13800138000'],
  ['13800138000/13900139000', '13800138000/13900139000'],
])('%j is stored as %j', (pasted, phone) => expect(phoneIn(pasted)).toBe(phone))
