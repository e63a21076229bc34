import { expect, test } from 'vitest'
import type { Estate, HouseType } from '#contract/records/estate'
import { newFlat } from './newFlat'

const type = { id: 7, name: 'A户型', buliding: '1、3', area: 89, direction: '南', housePlanUrl: 'plan.png' }
const flatFor = (typed: Partial<HouseType>, estate: Partial<Estate> = {}) =>
  newFlat({ houseId: '1', houseTypeId: '7' }, {
    id: 1,
    name: '云栖里',
    houseTypes: [{ ...type, ...typed }],
    ...estate,
  } as Estate)

test.each<[Partial<HouseType>, name: string, area: number | '']>([
  [{}, '云栖里A户型1、3栋89㎡南', 89],
  [{ area: '120-130', buliding: '' }, '云栖里A户型120-130㎡南', 120],
  [{ area: '约89.5', direction: undefined }, '云栖里A户型1、3栋约89.5㎡', 89.5],
  [{ area: undefined, buliding: undefined }, '云栖里A户型南', ''],
  [{ area: '待定' }, '云栖里A户型1、3栋待定㎡南', ''],
])('a show flat is named after its home, and has an area that can be stored: %o', (typed, name, area) => {
  expect(flatFor(typed)).toMatchObject({ name, area })
})

test('it is found under the decoration standard that the estate was entered with', () => {
  const entered = { decorationStandard: '', baseInfo: '{"decoration_standard":"1"}' }
  expect(flatFor({}, entered).decorationStandard).toBe('1')
})
