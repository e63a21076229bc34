// @vitest-environment jsdom
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { storage } from '@/core/storage'
import { findPayRecord } from '@/services/seahorseApi'
import { playOrders } from './playOrders'

vi.mock('@/services/seahorseApi')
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

test('an order is forgotten only when the services have said, after its code has lapsed, that nobody paid', async () => {
  vi.advanceTimersByTime(24 * 3_600_000)
  record.mockRejectedValueOnce(new Error('no answer'))
  await playOrders.findPaid()
  expect(storage.record('playOrders')).toMatchObject([{ outTradeNo: 'latest' }])
  paid.add('latest')
  expect(await playOrders.findPaid()).toBe('latest')
})
