import { payload } from '@/core/request'
import { uploadImage } from '@/services/buildCompanyApi'

/** Keeps an attachment of a quote. The service reads the file under either name. */
export async function storeAttachment(file: File, onProgress: (share: number) => void) {
  const form = new FormData()
  form.append('file', file)
  form.append('multipart', file)
  form.append('model', 'user')
  form.append('pid', '7')
  const stored = await payload(uploadImage(form, ({ progress = 0 }) => onProgress(progress), true))
  if (!stored?.url) throw new Error('The service stored no file.')
  return { url: stored.url, name: stored.fileName ?? file.name }
}
