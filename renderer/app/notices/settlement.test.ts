// @vitest-environment jsdom
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { openDialog } from '@/components/dialogs/openDialog'
import { onCloudChannelMessage } from '@/core/desktop/cloudChannel'
import { getSettlementInfo } from '@/services/seahorseApi'
import { settleCloudSessions } from './settlement'

vi.mock('@/components/dialogs/openDialog')
vi.mock('@/core/desktop/cloudChannel')
vi.mock('@/services/seahorseApi')
vi.mock('@/session/balance')
// The dialog is replaced by an empty object, which is why `openDialog` is expected to receive
// `{}`.
vi.mock('./SettlementDialog.vue', () => ({ default: {} }))

const bill = { uesTime: '1小时2分钟', costMoney: 12.5 }
/**
 * Any code other than 200 means that the bill isn't ready.
 */
const pending = { code: 198 }
const ready = { code: 200, data: bill }
const settle = vi.mocked(getSettlementInfo)
let quit: (cid: string) => void

beforeEach(() => {
  vi.useFakeTimers()
  vi.resetAllMocks()
  // Keeps hold of the listener that is being registered, so that `quit` can play the message of a
  // closed session. It has to be in place before `settleCloudSessions` runs below.
  vi.mocked(onCloudChannelMessage).mockImplementation((hear) => {
    quit = (cid) => hear({ data: { type: 'cloud-game-close', cid } } as MessageEvent)
  })
  settleCloudSessions()
})
afterEach(() => void vi.useRealTimers())

/**
 * Makes a mock implementation that answers only after `wait` milliseconds of the fake clock.
 */
const after = (answer: object, wait: number) => () =>
  new Promise<never>((resolve) => setTimeout(() => resolve(answer as never), wait))

test('the bill of a cloud session is asked for until it is ready, for five seconds at most', async () => {
  // The questions after one, two and three seconds meet a pending bill, an error and the bill. The
  // third answer stops the asking. The empty id of the first `quit` starts nothing.
  settle.mockResolvedValueOnce(pending).mockRejectedValueOnce(new Error('no answer')).mockResolvedValue(ready)
  quit('')
  quit('stream 1')
  await vi.advanceTimersByTimeAsync(10_000)
  expect(settle).toHaveBeenCalledTimes(3)
  expect(openDialog).toHaveBeenCalledExactlyOnceWith({}, bill)

  // This also forgets the calls counted so far; `quit` still holds the listener itself and goes on
  // working.
  vi.resetAllMocks()
  settle.mockImplementation(after(pending, 3000))
  quit('stream 2')
  await vi.advanceTimersByTimeAsync(20_000)
  expect(settle.mock.calls.length).toBeLessThanOrEqual(5)
  expect(openDialog).not.toHaveBeenCalled()
})

test('an end that is told twice, and answers that come late, show one bill', async () => {
  // The first session is asked about at 1000 ms, but the second `quit` at 1500 ms makes that
  // answer void. New questions leave at 2500, 3500 and 4500 ms; the first of their answers, at
  // 5000 ms, shows the bill, and the later two are ignored.
  settle.mockImplementation(after(ready, 2500))
  quit('stream 1')
  await vi.advanceTimersByTimeAsync(1500)
  quit('stream 1')
  await vi.advanceTimersByTimeAsync(20_000)
  expect(openDialog).toHaveBeenCalledExactlyOnceWith({}, bill)
})
