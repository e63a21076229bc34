/*
 * Checks what saving answers and which toast the user gets, with the desktop bridge replaced by
 * stubs. A file is settled by the reply to one request. An attachment is settled by calling the
 * listeners it registered, found through the address it sent.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { downloadChannels } from '#contract/downloads'
import { toast } from '../prompts'
import { saveAttachment, saveFile } from './saveAs'

vi.mock('../prompts', () => ({ toast: vi.fn() }))
afterEach(() => {
  vi.clearAllMocks()
  vi.unstubAllGlobals()
})

test.each([
  [{ success: true, message: '' }, 'done', ['success', '下载成功']],
  [{ success: false, message: '已取消下载' }, 'cancelled', ['error', '已取消下载']],
  [{ success: false, message: '' }, 'failed', ['error', '下载失败，请稍后重试']],
])('a file that ends with %j counts as %s', async (reply, saved, told) => {
  vi.stubGlobal('window', { desktop: { request: async () => reply } })
  expect(await saveFile('https://x/1.xlsx', '报价清单.xlsx')).toBe(saved)
  expect(vi.mocked(toast).mock.lastCall).toEqual(told)
})

test('of two downloads of one attachment, each hears its own end, and only success is told', async () => {
  const heard = new Map<string, (payload: unknown) => void>()
  const sent: { url: string }[] = []
  const listen = (channel: string, listener: () => void) => {
    heard.set(channel, listener)
    return () => heard.delete(channel)
  }
  vi.stubGlobal('window', { desktop: { listen, send: (_: string, download: { url: string }) => sent.push(download) } })
  // The clock stands at 1, then at 2, so the addresses end in "?1" and "?2". Within one
  // millisecond both would listen on the same channels, and the second would replace the first in
  // `heard`.
  vi.useFakeTimers({ now: 1 })
  const first = saveAttachment('https://x/a.pdf', 'a.pdf')
  vi.setSystemTime(2)
  const second = saveAttachment('https://x/a.pdf', 'a.pdf')
  vi.useRealTimers()

  heard.get(downloadChannels(sent[0]!.url).error)!('已取消下载')
  expect(await first).toBe('cancelled')
  expect(toast).not.toHaveBeenCalled()
  heard.get(downloadChannels(sent[1]!.url).done)!('completed')
  expect(await second).toBe('done')
  expect(toast).toHaveBeenCalledExactlyOnceWith('success', '下载成功')
  // Either end takes away both listeners of its download, `done` and `error`.
  expect(heard.size).toBe(0)
})
