/*
 * Tries mentions with differing case, outer blanks, no search words, which match even without
 * texts, and a miss.
 */
import { expect, test } from 'vitest'
import { mentions } from './words'

test.each([
  ['tx00', ['林书瑶', 'TX0000000007'], true],
  ['MUYU', ['Muyu 木语'], true],
  [' 木语 ', ['木语'], true],
  [undefined, [], true],
  ['木语', ['石见', undefined], false],
])('a search for %j in %j: %s', (words, texts, finds) => expect(mentions(words, ...texts)).toBe(finds))
