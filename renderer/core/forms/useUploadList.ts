import { computed, reactive } from 'vue'
import { toast } from '@/core/prompts'
import { haveFormWait } from './uploading'

/** A file in a list of uploads: while it is under way its `url` is a local one, then that of the stored file. */
export interface UploadEntry {
  url: string
  uid?: number
  name?: string
  type?: string
  file?: File
  percentages?: number
  status?: 'padding' | 'success' | 'fail'
}

export interface UploadListOptions {
  entries: () => UploadEntry[]
  /** Stores a file and gives its address, or nothing when it was refused. */
  store: (file: File, progress: (percent: number) => void) => Promise<string | undefined>
  /** What becomes of an entry whose upload failed. */
  afterFailure?: 'remove' | 'keep'
  /** An upload ended, whatever its outcome. */
  ended?: () => void
}

let picked = Date.now()

/** Uploads side by side into one list. Each touches only its own entry, wherever that stands by then, if it still does. */
export function useUploadList({ entries, store, afterFailure = 'remove', ended }: UploadListOptions) {
  const busy = computed(() => entries().some(({ status }) => status === 'padding'))
  haveFormWait(() => busy.value)

  const placeOf = (entry: UploadEntry) => entries().findIndex(({ uid }) => uid === entry.uid)
  function remove(entry: UploadEntry) {
    if (placeOf(entry) >= 0) entries().splice(placeOf(entry), 1)
  }

  async function add(file: File & { uid?: number }) {
    const entry: UploadEntry = reactive({
      uid: file.uid ?? ++picked,
      name: file.name,
      file,
      url: URL.createObjectURL(file),
      percentages: 0,
      status: 'padding',
    })
    entries().push(entry)
    const url = await store(file, (percent) => (entry.percentages = Math.floor(percent))).catch(() => undefined)
    if (url) Object.assign(entry, { url, status: 'success' })
    else if (placeOf(entry) >= 0) {
      toast('error', '上传失败')
      if (afterFailure === 'keep') entry.status = 'fail'
      else remove(entry)
    }
    ended?.()
  }

  return { busy, add, remove }
}
