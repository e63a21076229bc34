import { onScopeDispose, type Ref, ref, watch } from 'vue'
import { toast } from '@/core/prompts'
import { reasonOf, Refusal } from '@/core/response'
import { toastOnce } from '@/core/toastOnce'
import { type FileCheck, passes } from './checkFile'
import { haveFormWait } from './uploading'

interface OneFileOptions {
  /** Address of the stored file, empty without one. */
  url: Ref<string | null | undefined>
  /** Stores a file, telling the share that has arrived; `uploadTo` with its target. */
  store: (file: Blob, progress: (share: number) => void) => Promise<{ url: string }>
  checks?: FileCheck[]
  /** Told when the file is stored. */
  done?: string
  /** Told when it didn't arrive. A service that refuses it says why. */
  failed?: string
}

const refused = '上传失败'

/**
 * Uploads the one file of a field. Of several, the last to arrive stays; what is picked later replaces them all. It goes
 * with its field: one that is only out of sight is hidden by `v-show`.
 */
export function useOneFile({ url, store, checks = [], done, failed = refused }: OneFileOptions) {
  /** How far the upload is, from 0 to 100; nothing when none is under way. */
  const percent = ref<number>()
  const record = haveFormWait(() => percent.value !== undefined)
  let picked = 0

  /** Nobody waits for what is on its way. */
  function forget() {
    picked++
    percent.value = undefined
  }
  watch(record, forget, { flush: 'sync' })
  onScopeDispose(forget)

  async function take(files: Blob[]) {
    const accepted = files.filter((file) => passes(file as File, checks))
    if (!accepted.length) return
    const mine = ++picked
    const isCurrent = () => mine === picked
    percent.value = 0
    await Promise.all(
      accepted.map(async (file) => {
        try {
          const stored = await store(file, (share) => isCurrent() && (percent.value = Math.floor(share * 100)))
          if (!isCurrent()) return
          url.value = stored.url
          if (done) toast('success', done)
        } catch (failure) {
          if (isCurrent()) toastOnce('error', reasonOf(failure) ?? (failure instanceof Refusal ? refused : failed))
        }
      }),
    )
    if (isCurrent()) percent.value = undefined
  }

  function clear() {
    forget()
    url.value = ''
  }

  return { percent, take, clear }
}
