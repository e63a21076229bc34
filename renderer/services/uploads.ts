import type { UploadOptions } from '@/core/operation'
import type { ApiResponse } from '@/core/request'
import { payload } from '@/core/request'
import { uploadQueue } from '@/core/uploadQueue'
import { uploadFile } from './accountImApi'
import { uploadContentImage, uploadImage } from './buildCompanyApi'
import { uploadTempFile } from './buyerMallApi'
import { commonUploadFile } from './storeGoodsApi'

/** Where a file is kept: each subsystem stores its files with the service that reads them. */
export type UploadTarget = 'mall' | 'chat' | 'front' | 'content' | 'pictureSearch' | 'album' | 'projectAlbum'

export interface StoredFile {
  url: string
  /** Picture that stands for a video. */
  cover?: string
}

type Progress = (share: number) => void
type Send = (form: FormData, options: UploadOptions) => Promise<ApiResponse<Stored> | undefined>
type Stored = string | { url: string; fieldName?: string }

interface UploadForm {
  send: Send
  field: string
  type?: string
}
const forms: Record<Exclude<UploadTarget, 'album' | 'projectAlbum'>, UploadForm> = {
  mall: { send: commonUploadFile, field: 'file' },
  chat: { send: uploadFile, field: 'file', type: '10' },
  front: { send: uploadImage, field: 'multipart' },
  content: { send: uploadContentImage, field: 'multipart' },
  pictureSearch: { send: uploadTempFile, field: 'file' },
}

const sendToAlbum = uploadQueue()

/**
 * Stores a file and tells where; `onProgress` hears the share that has arrived, from 0 to 1. Fails when it is refused, and
 * when `signal` or the sign-in ends it.
 */
export async function uploadTo(
  target: UploadTarget,
  file: Blob,
  onProgress: Progress = () => {},
  signal?: AbortSignal,
): Promise<StoredFile> {
  if (target === 'album' || target === 'projectAlbum') {
    const { storeInAlbum, newName } = await import('./albumStorage')
    const { name } = file as File
    const wish = { name: target === 'album' ? name : newName(name), mark: newName(''), onProgress }
    return sendToAlbum((signal) => storeInAlbum(file as File, { ...wish, signal }), signal)
  }
  const { send, field, type } = forms[target]
  const form = new FormData()
  if (type) form.append('type', type)
  form.append(field, file)
  const onUploadProgress = ({ progress = 0 }) => onProgress(progress)
  const stored = await payload(send(form, { onUploadProgress, signal }))
  const { url, fieldName: cover } = typeof stored === 'string' ? { url: stored, fieldName: undefined } : stored
  if (!url) throw new Error('The service stored no file.')
  return { url, cover }
}
