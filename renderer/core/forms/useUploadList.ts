import { computed, watch } from 'vue'
import { toast } from '@/core/prompts'
import { toastOnce } from '@/core/toastOnce'
import { haveFormWait, sendingWhile } from './uploading'

/** A file in a list of uploads: while it is under way its `url` is a local one, then that of the stored file. */
export interface UploadEntry {
  url: string
  /** Picture that stands for a video. */
  cover?: string
  uid?: number
  name?: string
  type?: string
  file?: File
  percentages?: number
  status?: 'padding' | 'success' | 'fail'
}

export interface UploadListOptions {
  entries: () => UploadEntry[]
  /** Stores a file, telling the share that has arrived; `uploadTo` with its target. */
  store: (
    file: File,
    progress: (share: number) => void,
    signal: AbortSignal,
  ) => Promise<Pick<UploadEntry, 'url' | 'cover' | 'name'>>
  /** What the user is told of each file that has arrived. */
  success?: string
  /** What becomes of an entry whose upload failed. */
  afterFailure?: 'remove' | 'keep'
  /** What the user is told of it, also after the service's reason; an empty text is not told. */
  failure?: (file: File, reason: string) => string
  /** An upload ended, whatever its outcome. */
  ended?: () => void
}

let picked = Date.now()

/** Uploads side by side into one list. Each changes only its own entry, wherever that stands by then, and ends with it. */
export function useUploadList({ entries, store, success, afterFailure = 'remove', failure, ended }: UploadListOptions) {
  const busy = computed(() => entries().some(({ status }) => status === 'padding'))
  const record = haveFormWait(() => busy.value)

  function remove(entry?: UploadEntry) {
    const place = entry ? entries().indexOf(entry) : -1
    if (place >= 0) entries().splice(place, 1)
  }

  async function add(file: File & { uid?: number }) {
    const uid = file.uid ?? ++picked
    const own = () => entries().find((entry) => entry.uid === uid)
    const change = (values: Partial<UploadEntry>) => {
      const entry = own()
      return entry && Object.assign(entry, values)
    }
    // The form takes up another record, also while this field isn't shown.
    const stop = watch(record, () => remove(own()), { flush: 'sync' })
    const local = URL.createObjectURL(file)
    entries().push({ uid, name: file.name, file, url: local, percentages: 0, status: 'padding' })
    const sending = sendingWhile(() => Boolean(own()))
    try {
      const stored = await store(file, (share) => change({ percentages: Math.floor(share * 100) }), sending.signal)
      if (change({ ...stored, status: 'success' }) && success) toast('success', success)
    } catch (error) {
      if (sending.signal.aborted) remove(own())
      const failed = change({ status: 'fail' })
      const text = failed && failure?.(file, (error as Error).message)
      if (text) toast('error', text)
      else if (failed && !failure) toastOnce('error', '上传失败')
      if (failed && afterFailure === 'remove') remove(failed)
    }
    if (!entries().some((entry) => entry.url === local)) URL.revokeObjectURL(local)
    stop()
    sending.stop()
    ended?.()
  }

  return { busy, add, remove }
}
