// @vitest-environment jsdom
import { flushPromises, mount } from '@vue/test-utils'
import { createPinia, setActivePinia } from 'pinia'
import { expect, test, vi } from 'vitest'
import type { DesktopBridge } from '#contract/bridge'
import { storage } from '@/core/storage'
import { addGoodsFile, goodsFileList } from '@/services/goodsAuditApi'
import { download, useFiles } from './useFiles'
import type { Material } from './useMaterial'

vi.mock('@/services/goodsAuditApi')

test('a file is downloaded although one of other goods agrees with its record', async () => {
  setActivePinia(createPinia())
  storage.setText('downloadFileTop', '1')
  const answers: Record<string, (asked: { size?: number }) => unknown> = {
    'companion-versions': () => [{ version: '1.1', path: '/client', installed: true }],
    // 352000 bytes are there.
    'has-attachment': ({ size }) => size === 0.34,
    'exact-size': () => 360_000,
    downloadAction: () => ({ code: 200 }),
  }
  const request = vi.fn(async (channel: string, payload?: unknown) => answers[channel]?.(payload as object))
  window.desktop = { request, listen: () => () => {} } as unknown as DesktopBridge
  const plan = { id: 1, fileName: 'plan.pdf', filePath: '/plan.pdf', fileSize: 0.34, isDownload: true }
  vi.mocked(goodsFileList).mockResolvedValue({ code: 200, result: [{ ...plan, downloadLocalFilePath: 'http://a/b' }] })
  vi.mocked(addGoodsFile).mockImplementation((file) => Promise.resolve({ code: 200, result: file as never }))

  const material = { opened: { goodsId: '1' }, offers: {}, sku: {} } as Material
  let files!: ReturnType<typeof useFiles>['files']
  mount({ render: () => null, setup: () => void ({ files } = useFiles(material)) })
  await vi.waitFor(() => expect(files.value).toMatchObject([{ state: 'offered', file: { fileSize: 360_000 } }]))
  await download(files.value[0]!, material)
  await flushPromises()
  expect(request).toHaveBeenLastCalledWith('downloadAction', expect.objectContaining({ fileSize: 360_000 }))
})
