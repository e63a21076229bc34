// @vitest-environment jsdom
import { beforeEach, expect, test, vi } from 'vitest'
import type { DownloadTask } from '#contract/downloads'
import { endRunningCalls } from '@/core/request'
import { storage } from '@/core/storage'
import { updateGoodsFile } from '@/services/goodsAuditApi'
import { keepFinished, reportDownloads } from './finishedDownloads'

vi.mock('@/services/goodsAuditApi')
// The path holds an encoded percent sign, so the expected `/100%.zip` proves that it is decoded
// exactly once: decoding it again would throw.
vi.mock('@/core/attachments', () => ({ attachmentPath: () => '/100%25.zip', decoded: decodeURIComponent }))

const task = (id: number) =>
  ({ id, createBy: 1, finalName: '沙发.zip', url: '', totalSize: 5 }) as Partial<DownloadTask> as DownloadTask

// Answers queued by one test and downloads stored by it would otherwise reach the next.
beforeEach(() => {
  vi.resetAllMocks()
  localStorage.clear()
})

test('a finished download is reported by who began it, once they work here again, until it is heard', async () => {
  const report = vi
    .mocked(updateGoodsFile)
    .mockRejectedValueOnce(new Error('no answer'))
    .mockResolvedValue({ code: 200 })
  // User 2 is at work while the task belongs to user 1, so it is stored but not reported.
  storage.setText('lxuUid', 2)
  await keepFinished(task(7))
  expect(report).not.toHaveBeenCalled()

  storage.setText('lxuUid', 1)
  // The first round fails and leaves the entry stored, the second is heard and removes it, and the
  // third finds nothing: two calls in all.
  for (const _ of [1, 2, 3]) await reportDownloads()
  expect(report).toHaveBeenCalledTimes(2)
  expect(report).toHaveBeenLastCalledWith(
    expect.objectContaining({ id: 7, createBy: 1, fileName: '沙发.zip', filePath: '/100%.zip', type: 1 }),
  )
})

test('a refused report is made once more', async () => {
  // An answer of `undefined` counts as a refusal, whereas a rejected call counts as no answer and
  // may be repeated without limit.
  vi.mocked(updateGoodsFile).mockResolvedValue(undefined)
  storage.setText('lxuUid', 1)
  await keepFinished(task(7))
  // `keepFinished` has already made the first report. The first round here makes the second, whose
  // refusal drops the entry, so the other rounds have nothing to send.
  for (const _ of [1, 2, 3]) await reportDownloads()
  expect(updateGoodsFile).toHaveBeenCalledTimes(2)
})

test('who takes over in the middle reports nothing in their own name', async () => {
  storage.setText('lxuUid', 2)
  await keepFinished(task(7))
  await keepFinished(task(8))
  storage.setText('lxuUid', 1)
  // The user changes while the report of task 7 is under way. Its failure keeps it stored, and the
  // ended sign-in stops the loop before task 8, which would otherwise go out under user 2.
  const report = vi.mocked(updateGoodsFile).mockImplementation(async () => {
    endRunningCalls()
    storage.setText('lxuUid', 2)
    throw new Error('The sign-in is over.')
  })
  await reportDownloads()
  expect(report).toHaveBeenCalledOnce()
  expect(storage.record('finishedDownloads')?.map(({ id }) => id)).toEqual([7, 8])
})
