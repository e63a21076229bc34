import { expect, test } from 'vitest'
import type { Region } from '#contract/records/platform'
import { parseAddress } from './addresses'

let last = 0
const region = (name: string, ...child: Region[]): Region => ({ id: ++last, cityId: last, name, child })
const regions = [
  region('北京市', region('北京市', region('东城区'), region('朝阳区'))),
  region('浙江省', region('宁波市', region('江北区')), region('杭州市', region('上城区'), region('滨江区'))),
  region('广东省', region('广州市', region('天河区'))),
  region('重庆市', region('重庆市', region('渝中区')), region('县', region('云阳县'))),
  region('广西壮族自治区', region('南宁市', region('青秀区'))),
]

test.each([
  ['广东省广州市天河区体育西路1号', '广东省 广州市 天河区'],
  ['浙江省杭州市滨江区江南大道100号', '浙江省 杭州市 滨江区'],
  ['北京市朝阳区建国路', '北京市 北京市 朝阳区'],
  ['重庆市云阳县望江大道8号', '重庆市 县 云阳县'],
  ['重庆市重庆市渝中区民权路', '重庆市 重庆市 渝中区'],
  ['广西壮族自治区南宁市青秀区民族大道', '广西壮族自治区 南宁市 青秀区'],
  ['浙江省杭州市文一西路969号', '浙江省 杭州市'],
  ['浙江省文一西路969号', '浙江省'],
  ['火星省环形山市一区', ''],
  ['市民中心1号', ''],
  ['', ''],
])('%s lies in “%s”', (address, names) => {
  expect(
    parseAddress(address, regions)
      .map(({ name }) => name)
      .join(' '),
  ).toBe(names)
})
