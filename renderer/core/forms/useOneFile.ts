import { onScopeDispose, type Ref, ref, watch } from 'vue'
import { toast } from '@/core/prompts'
import { currentWork } from '@/core/request'
import { reasonOf, Refusal } from '@/core/response'
import { toastOnce } from '@/core/toastOnce'
import { canBeShown, type FileCheck, passes } from './checkFile'
import { haveFormWait } from './uploading'

interface OneFileOptions {
  /** Address of the stored file, empty without one. */
  url: Ref<string | null | undefined>
  /** Stores a file, telling the share that has arrived; `uploadTo` with its target. */
  store: (file: Blob, progress: (share: number) => void, signal: AbortSignal) => Promise<{ url: string }>
  checks?: FileCheck[]
  /** Told when the file is stored. */
  done?: string
  /** Told when it didn't arrive. A service that refuses it says why. */
  failed?: string
}

const refused = '上传失败'

/**
 * Uploads the one file of a field. Of several, the last to arrive stays; what is picked or typed later replaces them all.
 * It goes with its field: one that is only out of sight is hidden by `v-show`.
 */
export function useOneFile({ url, store, checks = [], done, failed = refused }: OneFileOptions) {
  /** How far the upload is, from 0 to 100; nothing when none is under way. */
  const percent = ref<number>()
  const record = haveFormWait(() => percent.value !== undefined)
  let sending = new AbortController()
  let arrived: string | undefined

  /** Nobody waits for what is on its way. */
  function forget() {
    sending.abort()
    percent.value = undefined
  }
  watch(record, forget, { flush: 'sync' })
  watch(url, (address) => address === arrived || forget())
  onScopeDispose(forget)

  async function take(files: Blob[]) {
    const accepted = files.filter((file) => passes(file as File, checks))
    if (!accepted.length) return
    forget()
    const mine = (sending = new AbortController())
    const signal = AbortSignal.any([currentWork(), mine.signal])
    percent.value = 0
    await Promise.all(
      accepted.map(async (file) => {
        try {
          if (file.type.startsWith('image/') && !(await canBeShown(file))) {
            if (!signal.aborted) toast('error', '图片无法显示，请重新选择')
            return
          }
          const told = (share: number) => signal.aborted || (percent.value = Math.floor(share * 100))
          const stored = await store(file, told, signal)
          if (signal.aborted) return
          url.value = arrived = stored.url
          if (done) toast('success', done)
        } catch (failure) {
          if (!signal.aborted) toastOnce('error', reasonOf(failure) ?? (failure instanceof Refusal ? refused : failed))
        }
      }),
    )
    if (mine === sending) percent.value = undefined
  }

  function clear() {
    forget()
    url.value = ''
  }

  return { percent, take, clear }
}
