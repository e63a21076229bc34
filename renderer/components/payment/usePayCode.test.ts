/*
 * Runs `usePayCode` on fake timers, so that half an hour passes at once. The tests hand `take`
 * orders whose answers they control, move the clock on, and look at the code's state or at the
 * calls of `paid`. Time has to be advanced asynchronously, because each round of asking waits for
 * promises.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { effectScope } from 'vue'
import { usePayCode } from './usePayCode'

vi.mock('@/core/prompts')
beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

const paid = vi.fn()
/**
 * Shared by the tests and stopped in the last one; a stopped scope runs nothing, so a test added
 * after that would get no code.
 */
const scope = effectScope()
const made = () => scope.run(() => usePayCode(paid))!
const order =
  (codeUrl: string, isPaid = async () => false) =>
  async () => ({ codeUrl, isPaid })

test('a payment is noticed once, also after its code has lapsed', async () => {
  const code = made()
  let isPaid = false
  await code.take(order('100', async () => isPaid))
  // Exactly the lifetime: the code lapses once its age reaches it, not only beyond.
  await vi.advanceTimersByTimeAsync(30 * 60_000)
  expect(code).toMatchObject({ url: '100', state: 'lapsed' })
  expect(paid).not.toHaveBeenCalled()
  isPaid = true
  // Time for several rounds of 2000 ms, yet one call: a paid code is dropped from those watched.
  await vi.advanceTimersByTimeAsync(10_000)
  expect(paid).toHaveBeenCalledOnce()
})

test('no code can be paid under another amount, whatever comes late or not at all', async () => {
  const code = made()
  let late!: () => void
  // Hangs until `late` is called. By then the second order has raised the count to 2, so this one,
  // holding 1, leaves the code alone.
  const first = code.take(async () => {
    await new Promise<void>((done) => (late = done))
    return order('100')()
  })
  expect(code.state).toBe('loading')
  await code.take(order('500'))
  late()
  await first
  expect(code).toMatchObject({ url: '500', state: 'payable' })
  await code.take(() => Promise.reject(new Error('refused')))
  expect(code.state).toBe('lapsed')
})

test('a code is watched until it is paid, also when another amount was chosen since, which is covered then', async () => {
  // The mock still holds the call from the first test.
  paid.mockClear()
  const code = made()
  const isPaid: Record<string, boolean> = {}
  for (const url of ['100', '500']) await code.take(order(url, async () => Boolean(isPaid[url])))
  isPaid['100'] = true
  await vi.advanceTimersByTimeAsync(10_000)
  expect(paid).toHaveBeenCalledOnce()
  // The payment was for 100 while 500 is shown, so the shown code is covered.
  expect(code).toMatchObject({ url: '500', state: 'lapsed' })
  isPaid['500'] = true
  await vi.advanceTimersByTimeAsync(10_000)
  expect(paid).toHaveBeenCalledTimes(2)
})

test('nobody asks on when the screen has gone', async () => {
  const isPaid = vi.fn(async () => false)
  await made().take(order('100', isPaid))
  scope.stop()
  await vi.advanceTimersByTimeAsync(10_000)
  expect(isPaid).not.toHaveBeenCalled()
})
