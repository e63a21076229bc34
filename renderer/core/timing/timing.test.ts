import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { onceEvery, throttle } from './timing'

beforeEach(() => void vi.useFakeTimers({ now: 1_000_000 }))
afterEach(() => void vi.useRealTimers())

test.each([
  [{}, [0, 100]],
  [{ trailing: false }, [0]],
  [{ leading: false }, [100]],
])('throttled with %o, three calls in 60 ms run at %o', (options, times) => {
  const start = Date.now()
  const run = vi.fn(() => Date.now() - start)
  const throttled = throttle(run, 100, options)
  for (const pause of [30, 30, 500]) {
    throttled()
    vi.advanceTimersByTime(pause)
  }
  expect(run.mock.results.map(({ value }) => value)).toEqual(times)
})

test('the gate is shared and opens again after its period', () => {
  expect(onceEvery(1000)).toBe(true)
  vi.advanceTimersByTime(400)
  expect(onceEvery(1000)).toBe(false)
  vi.advanceTimersByTime(600)
  expect(onceEvery(1000)).toBe(true)
})
