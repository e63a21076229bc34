import OSS from 'ali-oss'
import type { UploadCredentials } from '#contract/records/uploads'
import type { Id } from '@/core/operation'
import { payload } from '@/core/request'
import { storage } from '@/core/storage'
import { sendFromDisk } from './albumTransport'
import type { StoredFile } from './uploads'
import { design } from './platform'

/** Albums lie in the object storage. Each upload asks for leave of its own. */
export const getUploadParam = design.get<UploadCredentials, [type: Id, signal?: AbortSignal]>(
  '/api/getUploadParam/{type}',
  {
    strict: true,
    headers: () => ({ rong_auth_cookie: storage.text('cookie') || null }),
  },
)

const albumType = 24
const frame = '?x-oss-process=video/snapshot,t_1000,f_jpg,w_800,h_800,m_fast'

const letters = '0123456789abcdefghijklmnopqrstuvwxyz'
const random = () => letters[Math.floor(Math.random() * letters.length)]

/** A name that no other file has; it ends as the given one does. */
export const newName = (name: string) =>
  `${Date.now()}_${Array.from({ length: 8 }, random).join('')}${name.slice(Math.max(0, name.lastIndexOf('.')))}`

const reasons: Record<string, string> = { FileAlreadyExists: '同名文件已存在' }
/** The storage's client says in English what went wrong, and not with which file. */
function explain({ name }: File, failure: { code?: string; status?: number }): never {
  console.error(failure)
  const reason = failure.status === -1 ? '网络连接失败，请检查网络后重试' : '存储服务未接收该文件'
  throw new Error(`${name}：${reasons[failure.code ?? ''] ?? reason}`)
}

/** As `sendFromDisk` gives it. */
interface Answered {
  headers: Record<string, string>
  requestUrls: string[]
}

/** What the types of the storage's client leave out. */
type Storage = OSS & { getObjectMeta: (path: string) => Promise<{ res: Answered }> }

interface Wish {
  name: string
  onProgress: (share: number) => void
  signal: AbortSignal
}

/** Never replaces another file of that name. */
export async function storeInAlbum(file: File, { name, onProgress, signal }: Wish): Promise<StoredFile> {
  const leave = await payload(getUploadParam(albumType, signal))
  const { region, bucket, filePrefix, endpoint, ...keys } = leave
  const { urllib, partOf, mayBeStored } = sendFromDisk((bytes) => onProgress(bytes / file.size), signal)
  const client = new OSS({
    ...keys,
    bucket,
    // When a line breaks, what had arrived before isn't sent again. It may take a minute to come back: two tries a second.
    ...({ urllib, retryMax: 120, requestErrorRetryHandle: () => !signal.aborted } as object),
    ...(endpoint
      ? { endpoint, secure: endpoint.startsWith('https'), sldEnable: true }
      : { region: `oss-${region}`, secure: true }),
    // Large films take longer than the keys last.
    refreshSTSToken: () => payload(getUploadParam(albumType)),
  }) as Storage
  Object.assign(client, { _createBuffer: partOf })
  const kind = ['video', 'image'].find((kind) => file.type.startsWith(kind))
  const path = `${filePrefix}/${name}`
  const { res } = await client
    .multipartUpload(path, file, {
      parallel: 10,
      partSize: 50 * 1024 * 1024,
      timeout: 200 * 60 * 1000,
      mime: 'text/plain',
      meta: (kind ? { picture: kind } : {}) as never,
      headers: { 'Content-Encoding': 'utf-8', 'x-oss-forbid-overwrite': 'true' },
    })
    .catch(async (failure: object) => {
      signal.throwIfAborted()
      // Repeated after its answer was lost, the last call finds the file that it has made itself.
      const found = mayBeStored() && (await client.getObjectMeta(path).catch(() => undefined))
      if (!found || Number(found.res.headers['content-length']) !== file.size) explain(file, failure)
      return found
    })
  const [address = ''] = (res as Answered).requestUrls
  const url = address.replace(/\?[^?]*$/, '')
  return { url, cover: url + frame }
}
