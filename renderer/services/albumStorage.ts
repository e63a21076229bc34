import OSS from 'ali-oss'
import type { UploadCredentials } from '#contract/records/uploads'
import type { Id } from '@/core/operation'
import { payload } from '@/core/request'
import { Refusal } from '@/core/response'
import { sendFromDisk } from './albumTransport'
import { messagingCookie } from './headers'
import { design } from './platform'
import type { StoredFile } from './uploads'

/** Albums lie in the object storage. Each upload asks for leave of its own. */
export const getUploadParam = design.get<UploadCredentials, [type: Id, signal?: AbortSignal]>(
  '/api/getUploadParam/{type}',
  {
    strict: true,
    // Whoever uploads tells of it, and on the way it is asked for again.
    isNoError: true,
    headers: messagingCookie,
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
  requestUrls?: string[]
}

async function askForLeave(signal: AbortSignal) {
  try {
    const { region, bucket, filePrefix, endpoint, ...keys } = await payload(getUploadParam(albumType, signal))
    return { region, bucket, filePrefix, endpoint, keys }
  } catch (failure) {
    // For the storage's client, a line that broke: it tries again.
    throw failure instanceof Refusal ? failure : Object.assign(failure as Error, { status: -1 })
  }
}

interface Wish {
  name: string
  /** Tells the file of this upload from others of its name. */
  mark: string
  onProgress: (share: number) => void
  signal: AbortSignal
}

/** Never replaces another file of that name. */
export async function storeInAlbum(file: File, { name, mark, onProgress, signal: given }: Wish): Promise<StoredFile> {
  // When a part is refused, the client leaves the others on their way.
  const over = new AbortController()
  const signal = AbortSignal.any([given, over.signal])
  const { region, bucket, filePrefix, endpoint, keys: first } = await askForLeave(signal)
  let keys: typeof first | undefined = first
  const dropKeys = () => (keys = undefined)
  const { urllib, partOf, mayBeStored } = sendFromDisk((bytes) => onProgress(bytes / file.size), dropKeys, signal)
  const client = new OSS({
    ...first,
    bucket,
    // When a line breaks, what had arrived before isn't sent again. It may take a minute to come back: two tries a second.
    ...({ urllib, retryMax: 120, requestErrorRetryHandle: () => !signal.aborted } as object),
    region: `oss-${region}`,
    ...(endpoint ? { endpoint, secure: endpoint.startsWith('https'), sldEnable: true } : { secure: true }),
    // New buckets take no older signatures.
    authorizationV4: true,
    // Asked before each try, not by the clock: a computer may sleep longer than they last.
    refreshSTSTokenInterval: -Infinity,
    refreshSTSToken: async () => (keys ??= (await askForLeave(signal)).keys),
  })
  Object.assign(client, { _createBuffer: partOf })
  const kind = ['video', 'image'].find((kind) => file.type.startsWith(kind))
  const path = `${filePrefix}/${name}`
  const { res } = await client
    .multipartUpload(path, file, {
      parallel: 10,
      partSize: 50 * 1024 * 1024,
      timeout: 200 * 60 * 1000,
      mime: 'text/plain',
      meta: { ...(kind && { picture: kind }), mark } as never,
      headers: { 'Content-Encoding': 'utf-8', 'x-oss-forbid-overwrite': 'true' },
    })
    .catch(async (failure: { status?: number }) => {
      signal.throwIfAborted()
      // Repeated after its answer was lost, also by the browser itself, the last call finds the file that it has made.
      const found = mayBeStored() ? await client.head(path).catch(() => undefined) : undefined
      return found?.meta?.mark === mark ? found : explain(file, failure)
    })
    .finally(() => over.abort())
  const [address = ''] = (res as Answered).requestUrls ?? []
  const url = address.replace(/\?[^?]*$/, '')
  return { url, cover: url + frame }
}
