/*
 * Checks which former records leftOver names, for several ways in which a service may store a
 * saved list.
 */
import { expect, test, vi } from 'vitest'
import type { GoodsFile } from '#contract/records/goodsFile'
import { leftOver } from './leftOver'

vi.stubGlobal('window', { desktop: { endpoints: { production: { attachments: 'https://files/' } } } })

const file = (id: number, filePath: string) => ({ id, filePath }) as GoodsFile
/**
 * The saved paths leave out record 1's file but hold b.rar again. So 2 is left over only where a
 * new record has b.rar too, as id 3 does in the last case.
 */
const before = [file(1, '%E6%B2%99%E5%8F%91/a.rar'), file(2, 'b.rar')]

test.each<[services: string, now: GoodsFile[], former: number[]]>([
  ['replace the list', [file(3, 'b.rar'), file(4, 'c.rar')], []],
  ['replace it, and keep what comes again', [file(2, 'b.rar'), file(3, 'c.rar')], []],
  ['only add what is new', [...before, file(3, 'c.rar')], [1]],
  ['add the list to the former one', [...before, file(3, 'b.rar'), file(4, 'c.rar')], [1, 2]],
])('no attachment is lost, and none stays, where services %s', (_services, now, former) => {
  expect(leftOver(before, now, ['b.rar', 'c.rar']).map(({ id }) => id)).toEqual(former)
})
