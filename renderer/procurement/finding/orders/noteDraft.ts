import { reactive } from 'vue'
import { tellUnsaved } from '@/core/forms/unsaved'
import type { UploadEntry } from '@/core/forms/useUploadList'

/** A note that is being written. It stays when its drawer closes, also for the next order. */
export interface NoteDraft {
  content: string
  files: UploadEntry[]
}

export function useNoteDraft() {
  const draft = reactive<NoteDraft>({ content: '', files: [] })
  tellUnsaved(() => draft.content.trim() !== '' || draft.files.length > 0)
  return draft
}

export const isFilm = ({ file }: Pick<UploadEntry, 'file'>) => Boolean(file?.type.startsWith('video/'))
