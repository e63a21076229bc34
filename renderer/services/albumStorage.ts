import OSS from 'ali-oss'
import type { UploadCredentials } from '#contract/records/uploads'
import { service, type Id } from '@/core/operation'
import { payload } from '@/core/request'
import { storage } from '@/core/storage'
import type { StoredFile } from './uploads'

/** Albums lie in the object storage. Each upload asks for leave of its own. */
export const getUploadParam = service('baseUrl').get<UploadCredentials, [type: Id]>('/api/getUploadParam/{type}', {
  strict: true,
  headers: () => ({ rong_auth_cookie: storage.text('cookie') || null }),
})

const albumType = 24
const frame = '?x-oss-process=video/snapshot,t_1000,f_jpg,w_800,h_800,m_fast'

/** The file keeps its name, and never replaces another one. */
export async function storeInAlbum(file: File, onProgress: (share: number) => void): Promise<StoredFile> {
  const leave = await payload(getUploadParam(albumType))
  const { region, bucket, filePrefix, endpoint, ...keys } = leave
  const client = new OSS({
    ...keys,
    bucket,
    ...(endpoint
      ? { endpoint, secure: endpoint.startsWith('https'), sldEnable: true }
      : { region: `oss-${region}`, secure: true }),
    // Large films take longer than the keys last.
    refreshSTSToken: () => payload(getUploadParam(albumType)),
  })
  const kind = ['video', 'image'].find((kind) => file.type.startsWith(kind))
  const { res } = await client.multipartUpload(`${filePrefix}/${file.name}`, file, {
    parallel: 10,
    partSize: 50 * 1024 * 1024,
    timeout: 200 * 60 * 1000,
    mime: 'text/plain',
    meta: (kind ? { picture: kind } : {}) as never,
    headers: { 'Content-Encoding': 'utf-8', 'x-oss-forbid-overwrite': 'true' },
    progress: onProgress,
  })
  const [address = ''] = (res as unknown as { requestUrls: string[] }).requestUrls
  const url = address.replace(/\?[^?]*$/, '')
  return { url, cover: url + frame }
}
