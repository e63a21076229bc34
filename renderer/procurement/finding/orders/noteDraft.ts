import { reactive } from 'vue'
import { tellUnsaved, useSaving } from '@/core/forms/unsaved'
import type { UploadEntry } from '@/core/forms/useUploadList'

/** A note that is being written, or published. It stays when its drawer closes, also for the next order. */
export type NoteDraft = ReturnType<typeof useNoteDraft>

export function useNoteDraft() {
  const { isSaving: publishing, act: publish } = useSaving()
  const draft = reactive({ content: '', files: [] as UploadEntry[], publishing, publish })
  tellUnsaved(() => draft.content.trim() !== '' || draft.files.length > 0)
  return draft
}

export const isFilm = ({ file }: Pick<UploadEntry, 'file'>) => Boolean(file?.type.startsWith('video/'))
