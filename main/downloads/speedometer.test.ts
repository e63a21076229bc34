/*
 * Checks the speed with a fake clock, so that the seconds are exact.
 */
import { afterEach, expect, it, vi } from 'vitest'
import { speedometer } from './speedometer'

afterEach(() => void vi.useRealTimers())

it('gives the bytes a second that arrived on all connections together', () => {
  vi.useFakeTimers()
  const received = speedometer()
  expect(received(500)).toBe(0)
  vi.advanceTimersByTime(2000)
  expect(received(1500)).toBe(1000)
  vi.advanceTimersByTime(500)
  // Half a second is too short for a new figure, so the last one stays.
  expect(received(9000)).toBe(1000)
  vi.advanceTimersByTime(1000)
  // The 9000 bytes from before count over 1.5 seconds: 6000.
  expect(received(0)).toBe(6000)
})
