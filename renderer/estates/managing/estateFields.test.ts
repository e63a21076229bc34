/*
 * Follows an estate through the form and back: read into fields, changed by the user, merged onto
 * what a colleague has saved meanwhile, and turned into the record that is sent.
 */
import { expect, test } from 'vitest'
import type { EstateDetail } from '#contract/records/estate'
import { changesOf } from '@/core/forms/merging'
import { copyOf } from '@/core/values/copyOf'
import { toFields, toRecord } from './estateFields'

const type = { housePlanUrl: '', direction: '', buliding: '' }
const estate: EstateDetail = {
  id: 7,
  name: '云栖里',
  address: '滨江大道100号',
  provinceCode: 330000,
  cityCode: 330100,
  areaCode: 330108,
  coverImageUrl: 'cover.png',
  atlasImageUrl: '1.png,2.png,1.png',
  decorationStandard: '1',
  baseInfo: '{"density":"2.5","gas":"天然气","spec":"临江"}',
  approveStatus: '2',
  houseTypes: [
    { ...type, id: 1001, name: 'A', area: 89 },
    { ...type, id: 1002, name: 'B', area: 108 },
  ],
}

test('a save leaves alone what colleagues have changed since the estate was read', () => {
  // `mine` has to be a copy, since the edits below are made in place and `changesOf` needs the
  // untouched fields to compare with.
  const read = toFields(estate)
  const mine = copyOf(read)
  Object.assign(mine, { density: '3.0', album: [{ url: '2.png' }] })
  mine.houseTypes[0]!.name = 'A1'
  mine.houseTypes.push({ ...type, key: 'new 0', name: 'C', area: '130', sort: '' })
  const now = {
    ...estate,
    address: '新地址',
    baseInfo: '{"density":"2.5","gas":"管道气","elevators":"3"}',
    houseTypes: [{ ...estate.houseTypes[0]!, direction: '南' }, estate.houseTypes[1]!],
  }
  const sent = toRecord(changesOf(read, mine).onto(toFields(now)), now)
  // The album is taken whole from the user. `spec` was not typed, so the colleague's removal of it
  // holds.
  expect(sent).toMatchObject({ id: 7, address: '新地址', atlasImageUrl: '2.png', spec: '' })
  expect(JSON.parse(sent.baseInfo!)).toMatchObject({
    density: '3.0',
    gas: '管道气',
    elevators: '3',
    decoration_standard: '1',
  })
  // The new row has no id, so `toRecord` numbers it from 0.
  expect(sent.houseTypesList).toMatchObject([
    { id: 1001, name: 'A1', direction: '南' },
    { id: 1002, name: 'B' },
    { id: 0, name: 'C' },
  ])
})
