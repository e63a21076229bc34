import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { effectScope } from 'vue'
import { useCountDown, useTimers } from './useTimers'

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

test('a count-down shows 0 for a second before it is over, also after the computer has slept', () => {
  const over = vi.fn()
  const count = effectScope().run(() => useCountDown(over))!
  count.start(65)
  vi.advanceTimersByTime(64_000)
  expect(count.left).toBe(1)
  vi.advanceTimersByTime(1000)
  expect([count.left, over.mock.calls.length]).toEqual([0, 0])
  vi.advanceTimersByTime(5000)
  expect(over).toHaveBeenCalledOnce()

  count.start(1800)
  vi.setSystemTime(Date.now() + 3_600_000)
  vi.advanceTimersByTime(1000)
  expect([count.left, over.mock.calls.length]).toEqual([0, 2])
})

test('nothing runs, and no late answer counts, once the owner has ended', async () => {
  const scope = effectScope()
  const timers = scope.run(() => useTimers())!
  const counted = vi.fn()
  const run = vi.fn(async (signal: AbortSignal) => {
    await new Promise((done) => setTimeout(done, 3000))
    if (!signal.aborted) counted()
  })
  timers.every(2000, run)
  timers.after(9000, run)
  await vi.advanceTimersByTimeAsync(5500)
  expect([run.mock.calls.length, counted.mock.calls.length]).toEqual([2, 1])
  scope.stop()
  await vi.advanceTimersByTimeAsync(20_000)
  expect([run.mock.calls.length, counted.mock.calls.length]).toEqual([2, 1])
})
