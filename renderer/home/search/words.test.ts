// @vitest-environment jsdom
import { beforeEach, expect, test, vi } from 'vitest'
import { storage } from '@/core/storage'
import { hotWords } from '@/services/buyerMallApi'
import { readHotWords } from './hotWords'
import { useSearchHistory } from './searchHistory'

// The words come as an array but are stored as text, so reading them back also covers the way
// through `String` and `listOf`.
vi.mock('@/services/buyerMallApi', () => ({
  hotWords: vi.fn(async () => ({ success: true, result: ['吊灯', '地毯'] })),
}))

// Without a stored time, the next reading asks the service again.
beforeEach(() => localStorage.clear())

test('hot words show from the second time on, and are asked for again after five minutes', async () => {
  vi.useFakeTimers()
  expect(readHotWords()).toEqual([])
  // Moves no time, but lets the pending answer arrive and be stored.
  await vi.advanceTimersByTimeAsync(0)
  expect(readHotWords()).toEqual(['吊灯', '地毯'])
  // Exactly 300000 milliseconds still count as fresh; the one added below makes the words too old.
  await vi.advanceTimersByTimeAsync(300_000)
  readHotWords()
  expect(hotWords).toHaveBeenCalledTimes(1)
  await vi.advanceTimersByTimeAsync(1)
  readHotWords()
  expect(hotWords).toHaveBeenCalledTimes(2)
  vi.useRealTimers()
})

test('the history holds the last fifteen words once each, the newest first', () => {
  const history = useSearchHistory()
  // The sixteenth word pushes out 1. Adding 5 again then only moves it, so the length stays 15.
  for (let word = 1; word <= 16; word++) history.add(`${word}`)
  history.add('')
  history.add('5')
  expect(history.words.value).toHaveLength(15)
  expect(history.words.value.slice(0, 3)).toEqual(['5', '16', '15'])
  expect(storage.record('search-history')).toEqual(history.words.value)
})
