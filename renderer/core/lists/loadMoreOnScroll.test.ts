/*
 * Drives the scroll handler with a fake clock and a stubbed window, and counts how often it calls
 * `more`.
 */
import { expect, test, vi } from 'vitest'
import { loadMoreOnScroll } from './loadMoreOnScroll'

test('more is loaded near the end only, and for all lists together once in 400 ms', () => {
  vi.useFakeTimers()
  vi.stubGlobal('window', { innerHeight: 600 })
  const more = vi.fn()
  const scrollTo = (scrollTop: number) => {
    loadMoreOnScroll({ target: { scrollTop, scrollHeight: 2000 } } as unknown as Event, more)
    return more.mock.calls.length
  }
  // 1279 + 600 + 120 = 1999 is one short of the scroll height; 1280 reaches it.
  expect(scrollTo(1279)).toBe(0)
  expect(scrollTo(1280)).toBe(1)
  vi.advanceTimersByTime(399)
  expect(scrollTo(1400)).toBe(1)
  vi.advanceTimersByTime(1)
  expect(scrollTo(1400)).toBe(2)
  vi.useRealTimers()
})
