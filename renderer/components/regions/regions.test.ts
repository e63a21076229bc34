import { expect, test } from 'vitest'
import type { Region } from '#contract/records/platform'
import { pathTo, regionText } from './regions'

const region = (cityId: number, name: string, child: Region[] = []): Region => ({ id: cityId, cityId, name, child })
const tree = [
  region(1, '北京市', [region(11, '北京市', [region(111, '朝阳区')])]),
  region(2, '浙江省', [region(21, '杭州市', [region(211, '西湖区')])]),
]

test.each([
  [['2', '21', '211'], '浙江省杭州市西湖区'],
  [[1, 11, 111], '北京市朝阳区'],
  [[2, 99, 211], '浙江省'],
  [['', null, undefined], ''],
])('the codes %j are named %s', (codes, text) => expect(regionText(tree, ...codes)).toBe(text))

test('a district alone tells its city and province', () => {
  expect(pathTo(tree, '211').map(({ cityId }) => cityId)).toEqual([2, 21, 211])
  expect(pathTo(tree, 5)).toEqual([])
})
