import { expect, test } from 'vitest'
import { idOf, sameId } from './ids'

const [one, next] = ['1745661257345773570', '1745661257345773571']

test('ids are told apart however long they are, and whether they come as numbers or as text', () => {
  expect([sameId(one, next), sameId(12, '12'), sameId(undefined, 12)]).toEqual([false, true, false])
  expect([idOf('12'), idOf(one)]).toEqual([12, one])
})
