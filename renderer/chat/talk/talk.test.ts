/*
 * Checks the pure helpers of the chat: how a message is worded in two places, how lists are
 * merged, and how its time is told. The time tests run on fake timers and set the clock that
 * formatChatTime measures against; real timers return after every test.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { watchEffect } from 'vue'
import type { ChatMessage } from '#contract/records/chat'
import { hearTime, timeAtServices } from '@/core/timing/clocks'
import { describe, previewOf } from './describe'
import { merged } from './merged'
import { followsPause, formatChatTime } from './separator'

const message = (messageType: string, content: object, more = {}) =>
  ({ messageType, content, ...more }) as unknown as ChatMessage

// Rows give type, content, wording in the list and wording on the home page. The good and order
// rows carry an imageUri too, which must not turn them into pictures.
test.each([
  ['ST:GrpNtf', { operation: 'Add' }, '系统消息', '系统消息'],
  ['RC:ImgTextMsg', { content: 'good', imageUri: 'x' }, '商品消息', '素材'],
  ['RC:ImgTextMsg', { content: 'order', imageUri: 'x' }, '订单消息', '订单'],
  ['RC:TxtMsg', { content: { type: 'project', name: '新家' } }, '项目消息 - 新家', '项目消息 - 新家'],
  ['RC:TxtMsg', { content: '您好' }, '您好', '您好'],
  ['RC:ImgMsg', { content: 'aGk=', imageUri: 'x' }, '[图片]', '图片'],
  ['RC:HQVCMsg', { remoteUrl: 'x', duration: 3 }, '[语音]', '视频'],
  ['RC:FileMsg', { content: null }, '', '其他消息'],
])('%s %o is listed as "%s", on the home page as "%s"', (type, content, listed, home) => {
  expect([previewOf(message(type, content)), describe(message(type, content))]).toEqual([listed, home])
})

test('messages stand in order and once, however they arrive', () => {
  const said = (messageUId: string, sentTime: number) => message('RC:TxtMsg', {}, { messageUId, sentTime })
  const [one, two, three] = [said('a', 1), said('b', 2), said('c', 3)]
  // Message b stands in both lists and must come out once.
  expect(merged([two, three], [one, two]).map(({ messageUId }) => messageUId)).toEqual(['a', 'b', 'c'])
})

afterEach(() => vi.useRealTimers())

test('how long ago a message was sent is told anew while it is shown', () => {
  vi.useFakeTimers()
  const sent = timeAtServices()
  const told: string[] = []
  // With a sync flush the effect runs at each change of the clock, so told collects every wording.
  const stop = watchEffect(() => told.push(formatChatTime(sent)), { flush: 'sync' })
  vi.advanceTimersByTime(7 * 60_000)
  stop()
  // Six or seven both pass, so the result doesn't hang on when the clock last moved.
  expect([told[0], told.at(-1)]).toEqual(['刚刚', expect.stringMatching(/^[67]分钟前$/)])
})

// The rows stand at the limits: 10:00:00 is exactly 300 seconds old and still 刚刚, while 09:59:59
// is 301 seconds and rounds down to 5 minutes. Exactly 60 minutes and exactly 24 hours still
// belong to the shorter form.
test.each([
  ['2026-03-05 10:00:00', '刚刚'],
  ['2026-03-05 09:59:59', '5分钟前'],
  ['2026-03-05 09:05:00', '60分钟前'],
  ['2026-03-05 09:04:00', '09:04'],
  ['2026-03-04 10:05:00', '10:05'],
  ['2026-03-04 10:04:00', '3月4日 10:04'],
  ['2025-06-04 08:04:00', '6月4日 08:04'],
  ['2024-12-04 08:04:00', '2024年12月4日 08:04'],
])('at 10:05 on the 5th of March 2026, a message of %s was sent "%s"', (sent, told) => {
  vi.useFakeTimers({ now: new Date('2026-03-05 10:05:00') })
  hearTime(new Date())
  expect(formatChatTime(new Date(sent).getTime())).toBe(told)
})

test('only a pause of more than five minutes is marked, and never before the first message', () => {
  expect([followsPause(300_001, 0), followsPause(300_000, 0), followsPause(300_001)]).toEqual([true, false, false])
})
