import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { hearTime } from '../timing/clocks'
import * as format from './format'

beforeEach(() => {
  vi.useFakeTimers({ now: new Date(2024, 2, 1, 9, 5) })
  hearTime(new Date())
})
afterEach(() => void vi.useRealTimers())

const march1 = (hour: number) => new Date(2024, 2, 1, hour, 5, 7)

test.each([
  [format.formatDateTime, march1(8), '2024-03-01 08:05:07'],
  [format.formatDateTime, String(march1(8).getTime()), '2024-03-01 08:05:07'],
  [format.formatDateTime, undefined, '-'],
  [format.formatChineseDateTime, '2024-03-01 08:05:07', '2024年03月01日 08:05'],
  [format.formatShortDateTime, march1(20).getTime(), '24-03-01 20:05:07'],
  [format.formatShortDateTime, 'soon', '-'],
  [format.formatMessageTime, march1(0), '00:05'],
  [format.formatMessageTime, new Date(2024, 1, 29, 23, 59), '昨天'],
  [format.formatMessageTime, new Date(2024, 1, 28, 23, 59), '2024-02-28'],
  [format.formatSeconds, 3725, '1小时2分钟5秒'],
  [format.formatSeconds, 3605, '1小时5秒'],
  [format.formatSeconds, 60, '1分钟0秒'],
  [format.formatSeconds, 0, '0秒'],
  [format.formatCount, 9999, '9999'],
  [format.formatCount, 12_345, '1.23万'],
  [format.formatCount, 15_000, '1.50万'],
  [format.formatCount, 20_000, '2万'],
  [format.formatYuan, '12.345', '￥12.345'],
  [format.formatYuan, '3.1', '￥3.10'],
  [format.formatYuan, 0, '￥0.00'],
  [format.formatYuan, null, '-'],
  [format.formatYuan, '面议', '-'],
  [format.addressText, { province: '广东省', city: '东莞市', detail: '松山湖1号' }, '广东省东莞市松山湖1号'],
  [format.toRelativeUrl, 'https://files.lan/a/b.jpg?w=1#x', 'a/b.jpg?w=1#x'],
  [format.toRelativeUrl, 'a/b.jpg', 'a/b.jpg'],
  [format.fileNameIn, 'https://files.lan/a/%E6%8A%A5%E4%BB%B7.xlsx?w=1', '报价.xlsx'],
  [format.fileNameIn, 'https://files.lan/a/%E5%9B%BE%E7%BA%B8.dwg?sign=1/2', '图纸.dwg'],
  [format.fileNameIn, 'https://files.lan/a/100%.pdf', '100%.pdf'],
  [format.fileNameIn, 'plain', 'plain'],
  [format.fileNameIn, '', ''],
] as [(value: unknown) => string, unknown, string][])('%o writes %o as %s', (write, value, text) => {
  expect(write(value)).toBe(text)
})
