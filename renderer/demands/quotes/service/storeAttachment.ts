import { payload } from '@/core/request'
import type { UploadListOptions } from '@/core/forms/useUploadList'
import { uploadImage } from '@/services/buildCompanyApi'

/** Keeps an attachment of a quote. The service reads the file under either name. */
export const storeAttachment: UploadListOptions['store'] = async (file, onProgress, signal) => {
  const form = new FormData()
  form.append('file', file)
  form.append('multipart', file)
  form.append('model', 'user')
  form.append('pid', '7')
  const onUploadProgress = ({ progress = 0 }) => onProgress(progress)
  const stored = await payload(uploadImage(form, { onUploadProgress, signal }))
  if (!stored?.url) throw new Error('The service stored no file.')
  return { url: stored.url, name: stored.fileName ?? file.name }
}
