/*
 * Checks the order of changes to one record, and what becomes of waiting ones when the sign-in or
 * the wait for them ends.
 */
import { expect, test, vi } from 'vitest'
import { changesEnd } from '@/core/runningChanges'
import { toast } from '@/core/prompts'
import { endRunningCalls } from '@/core/request'
import { act } from './act'
import { inTurn } from './inTurn'

vi.mock('@/core/prompts')

test('changes of one record wait for each other, and end with their sign-in, without a word', async () => {
  const begun: string[] = []
  let end!: () => void
  const slow = inTurn(5, () => new Promise<void>((done) => (begun.push('first'), (end = done))))
  // The text '5' and the number 5 share one queue.
  const next = act(() => inTurn('5', async () => ({ code: begun.push('second') })), { failed: '保存失败' })
  // Awaiting another record's change gives the first one time to begin, while the second still
  // waits for it.
  await inTurn('other', async () => begun.push('other'))
  expect(begun).toEqual(['first', 'other'])
  endRunningCalls()
  // Queued behind the second, but under the new sign-in, so it runs although that one is called
  // off.
  const later = inTurn(5, async () => begun.push('next sign-in'))
  end()
  await Promise.all([slow, later, next])
  expect(begun).toEqual(['first', 'other', 'next sign-in'])
  expect(toast).not.toHaveBeenCalled()
})

test('whoever leaves waits for what is being changed, for ten seconds at most', async () => {
  vi.useFakeTimers()
  // The second change starts once the first is over at 300 ms, and leaving waits for both.
  const quick = Promise.all([inTurn(1, () => new Promise((done) => setTimeout(done, 300))), inTurn(1, async () => 2)])
  let left = vi.fn()
  void changesEnd().then(left)
  await vi.advanceTimersByTimeAsync(299)
  expect(left).not.toHaveBeenCalled()
  await vi.advanceTimersByTimeAsync(1)
  expect(await quick).toEqual([undefined, 2])
  expect(left).toHaveBeenCalled()

  left = vi.fn()
  // This change never ends, so only the time limit can let the user go.
  void inTurn(2, () => new Promise(() => {}))
  void changesEnd().then(left)
  await vi.advanceTimersByTimeAsync(9_999)
  expect(left).not.toHaveBeenCalled()
  await vi.advanceTimersByTimeAsync(1)
  expect(left).toHaveBeenCalled()
  vi.useRealTimers()
})
