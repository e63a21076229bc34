// @vitest-environment jsdom
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { storage } from '@/core/storage'
import { findPayRecord, paymentPlayGame } from '@/services/seahorseApi'
import { playCode } from './playCode'
import { playOrders } from './playOrders'

vi.mock('@/services/seahorseApi')
const hour = 3_600_000
const paid = new Set<string>()
const record = vi.mocked(findPayRecord)

beforeEach(() => {
  vi.useFakeTimers()
  localStorage.clear()
  paid.clear()
  record.mockImplementation(async ({ outTradeNo }) => ({ code: 200, data: paid.has(outTradeNo) ? {} : undefined }))
  storage.setText('lxuUid', '1')
  playOrders.add('former')
  playOrders.add('latest')
})
afterEach(() => void vi.useRealTimers())

test('a use is offered to who paid it, also by a code that another has replaced, until it is played', async () => {
  expect(await playOrders.findPaid()).toBeUndefined()
  paid.add('former')
  expect(await playOrders.findPaid()).toBe('former')
  storage.setText('lxuUid', '2')
  expect(await playOrders.findPaid()).toBeUndefined()
  storage.setText('lxuUid', '1')
  playOrders.remove('former')
  expect(await playOrders.findPaid()).toBeUndefined()
})

test('an order is followed while its code is shown and for a day after that, until the services say that nobody paid', async () => {
  const followed = async () => {
    await playOrders.findPaid()
    return storage.record('playOrders')!.map(({ outTradeNo }) => outTradeNo)
  }
  vi.advanceTimersByTime(14 * hour)
  playOrders.prolong('latest')
  vi.advanceTimersByTime(14 * hour)
  expect(await followed()).toEqual(['latest'])
  vi.advanceTimersByTime(14 * hour)
  record.mockRejectedValueOnce(new Error('no answer'))
  expect(await followed()).toEqual(['latest'])
  record.mockResolvedValueOnce({ code: 500, message: '订单不存在' })
  expect(await followed()).toEqual([])
})

test('the code that is shown is asked about every two seconds, and the others every half a minute', async () => {
  const order = { outTradeNo: 'shown', jsConfig: { codeUrl: '' } }
  vi.mocked(paymentPlayGame).mockResolvedValue({ code: 200, data: order })
  let isShown = true
  const play = vi.fn()
  playCode(play, () => isShown)
  const askedInAMinute = async () => {
    record.mockClear()
    await vi.advanceTimersByTimeAsync(60_000)
    const asked = record.mock.calls.map(([{ outTradeNo }]) => outTradeNo)
    return ['shown', 'latest', 'former'].map((one) => asked.filter((other) => other === one).length)
  }
  expect(await askedInAMinute()).toEqual([30, 2, 2])
  isShown = false
  expect(await askedInAMinute()).toEqual([2, 2, 2])
  paid.add('former')
  await askedInAMinute()
  expect(play).toHaveBeenCalledExactlyOnceWith('former')
})
