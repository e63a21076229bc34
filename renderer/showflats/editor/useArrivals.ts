import { ref } from 'vue'
import { haveFormWait } from '@/core/forms/uploading'
import { toast } from '@/core/prompts'
import { reasonOf, RequestFailure } from '@/core/response'
import type { StoredFile } from '@/services/uploads'

/** Files on their way, each of which is told when it has arrived. The form above saves nothing meanwhile. */
export function useArrivals(
  store: (file: File, progress: (share: number) => void) => Promise<StoredFile>,
  arrived: (file: File, stored: StoredFile) => void,
) {
  const running = ref<{ name: string; percent: number }[]>([])
  haveFormWait(() => running.value.length > 0)

  async function add(file: File) {
    const place = running.value.push({ name: file.name, percent: 0 }) - 1
    const entry = running.value[place]!
    try {
      arrived(file, await store(file, (share) => (entry.percent = Math.floor(share * 100))))
    } catch (failure) {
      // The storage says why, such as that it has a file of this name already.
      const reason = failure instanceof RequestFailure ? reasonOf(failure) : (failure as Error).message
      toast('error', reason || '上传失败')
    }
    running.value = running.value.filter((other) => other !== entry)
  }

  return { running, add }
}
