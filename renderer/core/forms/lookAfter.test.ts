/*
 * Runs `lookAfter` inside `act` with a call that gets no answer, and compares what the user is
 * shown. Just `ElMessage` is mocked, so the texts pass through the real prompts before they are
 * counted. The rows differ in whether the look happens and how it fails.
 */
import { ElMessage } from 'element-plus'
import { expect, test, vi } from 'vitest'
import { tellFailure } from '@/core/prompts'
import { endRunningCalls } from '@/core/request'
import { CalledOff, NoAnswer, RequestFailure } from '@/core/response'
import { act } from './act'
import { lookAfter } from './lookAfter'

vi.mock('element-plus', () => ({ ElMessage: vi.fn() }))

const unknown = '没有收到支付结果，请先查看余额'

test.each([
  {
    case: 'its sign-in was lost, with other calls',
    meanwhile: () => {
      endRunningCalls({ tell: true, goesOn: true })
      return new CalledOff()
    },
    looks: 0,
    told: [unknown],
  },
  { case: 'the services refuse to tell', failure: ['没有权限', true] as const, looks: 1, told: ['没有权限', unknown] },
  { case: 'the network is gone', failure: ['网络连接失败', false] as const, looks: 1, told: [unknown] },
])('the user reads that no result came when $case', async ({ meanwhile, failure = ['', true], looks, told }) => {
  vi.mocked(ElMessage).mockClear()
  // Fails as a refused call does: it tells its reason first, then throws.
  const look = vi.fn(async () => {
    const [reason, isReason] = failure
    tellFailure(reason, isReason)
    throw new RequestFailure(reason)
  })
  // Set inside the promise, so `act` has to run its callback before it first waits.
  let fail!: (failure: NoAnswer) => void
  const paid = act(() => lookAfter(new Promise<undefined>((_, reject) => (fail = reject)), { look, unknown }))
  fail(new NoAnswer())
  // Runs before the rejection reaches the `catch` in `lookAfter`, which then finds the sign-in
  // aborted and skips the look.
  meanwhile?.()
  expect(await paid).toBeUndefined()
  expect(look).toHaveBeenCalledTimes(looks)
  // What nobody has better words for is told a moment later.
  await new Promise((done) => setTimeout(done, 5))
  // Order counts too: the reason of a refused look comes before `unknown`.
  const texts = vi.mocked(ElMessage).mock.calls.map(([options]) => (options as { message: string }).message)
  expect(texts).toEqual(told)
})
