import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { postCloudChannelMessage } from '@/core/desktop/cloudChannel'
import { askDesktop } from '@/core/desktop/desktop'
import { ask, toast } from '@/core/prompts'
import { launchCloudWindow } from './cloudWindow'

vi.mock('@/core/desktop/cloudChannel')
vi.mock('@/core/desktop/desktop')
vi.mock('@/core/prompts')

let open: boolean
const start = vi.fn()

beforeEach(() => {
  vi.useFakeTimers()
  vi.resetAllMocks()
  open = true
  vi.mocked(askDesktop).mockImplementation(async () => open)
})
afterEach(() => void vi.useRealTimers())

test.each([
  { case: 'takes the place of the one that closes', agrees: true, starts: 1 },
  { case: 'does not open when the old one may stay', agrees: false, starts: 0, told: '关闭失败' },
  { case: 'does not open beside one that hangs', agrees: true, takes: 60_000, starts: 0, told: '关闭失败' },
  { case: 'does not open for a dialog that has been closed', agrees: true, leaves: true, starts: 0 },
])('a new cloud window $case', async ({ agrees, takes = 2000, leaves, starts, told }) => {
  vi.mocked(postCloudChannelMessage).mockImplementation(() => void setTimeout(() => (open = false), takes))
  vi.mocked(ask).mockResolvedValue(agrees)
  const dialog = new AbortController()
  const launch = launchCloudWindow(start, dialog.signal)
  await vi.advanceTimersByTimeAsync(1000)
  expect(start).not.toHaveBeenCalled()
  if (leaves) dialog.abort()
  await vi.advanceTimersByTimeAsync(20_000)
  await launch
  expect(start).toHaveBeenCalledTimes(starts)
  expect(vi.mocked(toast).mock.calls).toEqual(told ? [['info', told]] : [])
})
