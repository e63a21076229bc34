// @vitest-environment jsdom
import { expect, test, vi } from 'vitest'
import type { DownloadTask } from '#contract/downloads'
import { storage } from '@/core/storage'
import { updateGoodsFile } from '@/services/goodsAuditApi'
import { keepFinished, reportDownloads } from './finishedDownloads'

vi.mock('@/services/goodsAuditApi')
vi.mock('@/core/attachments', () => ({ attachmentPath: () => '/sofa.zip' }))

test('a finished download is reported by who began it, once they work here again, until it is heard', async () => {
  const report = vi.mocked(updateGoodsFile).mockRejectedValueOnce(new Error('no answer')).mockResolvedValue(undefined)
  storage.setText('lxuUid', 2)
  await keepFinished({
    id: 7,
    createBy: 1,
    finalName: '沙发.zip',
    url: '',
    totalSize: 5,
  } as Partial<DownloadTask> as never)
  expect(report).not.toHaveBeenCalled()

  storage.setText('lxuUid', 1)
  for (const _ of [1, 2, 3]) await reportDownloads()
  expect(report).toHaveBeenCalledTimes(2)
  expect(report).toHaveBeenLastCalledWith(
    expect.objectContaining({ id: 7, createBy: 1, fileName: '沙发.zip', type: 1 }),
  )
})
