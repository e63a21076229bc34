// @vitest-environment jsdom
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { openDialog } from '@/components/dialogs/openDialog'
import { getSettlementInfo } from '@/services/seahorseApi'
import { settleCloudSessions } from './settlement'

vi.mock('@/components/dialogs/openDialog')
vi.mock('@/services/seahorseApi')
vi.mock('./SettlementDialog.vue', () => ({ default: {} }))

const bill = { uesTime: '1小时2分钟', costMoney: 12.5 }
const pending = { code: 198 }
const ready = { code: 200, data: bill }
const settle = vi.mocked(getSettlementInfo)
let quit: (cid: string) => void

beforeEach(() => {
  vi.useFakeTimers()
  vi.resetAllMocks()
  vi.stubGlobal(
    'BroadcastChannel',
    class {
      addEventListener(_: string, hear: (event: object) => void) {
        quit = (cid) => hear({ data: { type: 'cloud-game-close', cid } })
      }
    },
  )
  settleCloudSessions()
})
afterEach(() => {
  vi.useRealTimers()
  vi.unstubAllGlobals()
})

test('the bill of a cloud session is asked for until it is ready, for five seconds at most', async () => {
  settle.mockResolvedValueOnce(pending).mockRejectedValueOnce(new Error('no answer')).mockResolvedValue(ready)
  quit('')
  quit('stream 1')
  await vi.advanceTimersByTimeAsync(10_000)
  expect(settle).toHaveBeenCalledTimes(3)
  expect(openDialog).toHaveBeenCalledExactlyOnceWith({}, bill)

  vi.resetAllMocks()
  settle.mockResolvedValue(pending)
  quit('stream 2')
  await vi.advanceTimersByTimeAsync(10_000)
  expect(settle).toHaveBeenCalledTimes(5)
  expect(openDialog).not.toHaveBeenCalled()
})
