// @vitest-environment jsdom
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { storage } from '@/core/storage'
import { findPayRecord } from '@/services/seahorseApi'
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
