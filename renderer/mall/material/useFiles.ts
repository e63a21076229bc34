import { computed, shallowReactive, shallowRef, watch } from 'vue'
import type { DownloadTask } from '#contract/downloads'
import type { GoodsFile } from '#contract/records/goodsFile'
import { openDialog } from '@/components/dialogs/openDialog'
import { useAnswer } from '@/core/answers'
import { decoded } from '@/core/attachments'
import { askDesktop, hear } from '@/core/desktop/desktop'
import { orTell } from '@/core/forms/act'
import { toast } from '@/core/prompts'
import { payload } from '@/core/request'
import { storage } from '@/core/storage'
import { addGoodsFile, goodsFileList } from '@/services/goodsAuditApi'
import { attachmentFolder, fetchAttachment } from '@/session/attachments'
import { companionBridge, useCompanion } from '@/session/companion'
import CheckedQuestion from './CheckedQuestion.vue'
import type { Material } from './useMaterial'

export interface FileOnPage {
  file: GoodsFile
  state: 'offered' | 'running' | 'failed' | 'present'
}

/** The files of goods: offered, on their way, or in the companion client's folder. */
export function useFiles(material: Material) {
  const listed = useAnswer(goodsFileList, () => material.opened.goodsId)
  /** By address. Records round sizes, and other goods may have a file that agrees with them. */
  const exactSizes = shallowReactive(new Map<string, number | undefined>())
  const offered = computed(() =>
    (listed.data.value ?? [])
      .filter(({ isDownload }) => isDownload)
      .map((file) => ({
        ...file,
        fileName: decoded(file.fileName),
        fileSize: exactSizes.get(file.downloadLocalFilePath) ?? file.fileSize,
      })),
  )
  async function findSize(url: string) {
    if (exactSizes.has(url)) return
    exactSizes.set(url, undefined)
    exactSizes.set(url, await askDesktop('exact-size', { url }))
  }

  // The main process fetches them, whatever page is shown, and tells how far it is whenever it is asked.
  const tasks = shallowRef(new Map<string, DownloadTask>())
  hear('update-attachment', (told) => void (tasks.value = told))
  void askDesktop('download-record', [])

  const present = shallowRef(new Set<number>())
  watch(
    [offered, tasks],
    async () => {
      const files = offered.value
      const found = await Promise.all(
        files.map(({ fileName, fileSize }) => companionBridge.has_attachment(fileName, fileSize)),
      )
      const there = files.filter((_, index) => found[index])
      present.value = new Set(there.map(({ id }) => id))
      for (const { downloadLocalFilePath } of there) void findSize(downloadLocalFilePath)
    },
    { immediate: true },
  )
  const files = computed(() =>
    offered.value.map((file): FileOnPage => {
      if (present.value.has(file.id)) return { file, state: 'present' }
      // Other goods may have a file of the same name.
      const isThis = ({ finalName, url }: DownloadTask) =>
        finalName === file.fileName && url === file.downloadLocalFilePath
      const { status = 'success' } = [...tasks.value.values()].find(isThis) ?? {}
      // One that has arrived and isn't there was taken away.
      return { file, state: status === 'success' ? 'offered' : status === 'error' ? 'failed' : 'running' }
    }),
  )
  return { files, arriving: listed.isLoading }
}

/** Has a file of goods fetched once the user agrees. Goods that have to be paid for are bought first. */
export async function download({ file, state }: FileOnPage, material: Material) {
  if (material.offers.payFirst) return material.buy(true)
  if (state === 'failed') return askDesktop('resume-download', { finalName: file.fileName })
  if (storage.text('downloadFileTop') !== '1') {
    const agreed = await openDialog(CheckedQuestion, {
      type: 'warning',
      lines: ['是否确认下载？', `下载到${attachmentFolder()}`],
      remember: '不再询问，直接下载',
      remembered: (ticked: boolean) => storage.setText('downloadFileTop', ticked ? '1' : '0'),
      width: '400px',
      top: '45vh',
    })
    return agreed && start(file, material)
  }
  const isReady =
    !companionBridge.has_companion_exe_all() && companionBridge.get_companion_path(useCompanion().vnNewVersion)
  if (isReady) return start(file, material)
  return toast('warning', '请先设置绘境路径和安装绘境')
}

/** The services keep a record of it, which the main process hands back when the file has arrived. */
async function start({ fileName, filePath, fileSize, downloadLocalFilePath }: GoodsFile, { sku }: Material) {
  const stored = payload(
    addGoodsFile({
      createBy: storage.text('lxuUid'),
      downloadLocalFilePath: attachmentFolder(),
      downloadTime: Date.now(),
      fileName,
      filePath: decoded(filePath),
      fileSize,
      goodId: sku.id,
      type: 2,
    }),
  )
  const record = await orTell(stored)
  if (record) await fetchAttachment({ ...record, fileName, url: downloadLocalFilePath })
}
