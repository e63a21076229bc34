import axios from 'axios'

interface Wish {
  method: string
  headers: Record<string, string>
  content?: Blob | string
  timeout: number
}

/** Headers that no page may set. */
const browsersOwn = ['content-length', 'host']

/** So often is a call sent while the storage is out of order, so many milliseconds apart. Each may take 50 MB along. */
const patience = { times: 4, pause: 10_000 }

/** The client's mark for a call that took too long: it signs it anew and sends it again. */
const again = (reason: string) => Object.assign(new Error(reason), { status: -2 })

/**
 * Has the browser send the parts of a file as they lie on the disk. The storage's own client reads each into memory
 * first, and with a film of some hundred megabytes the whole window stands still meanwhile. `sent` hears how many bytes
 * have gone out, all parts together; `expired`, that the storage no longer takes the keys.
 */
export function sendFromDisk(sent: (bytes: number) => void, expired: () => void, signal: AbortSignal) {
  const parts = new Map<string, number>()
  /** How often the storage was out of order for a call. */
  const outages = new Map<string, number>()
  let mayBeStored = false

  async function request(url: string, { method, headers: given, content, timeout }: Wish) {
    // All other calls only prepare the file.
    mayBeStored ||= !/[?&](uploads|partNumber)\b/.test(url)
    const { status, headers, data } = await axios
      .request<string>({
        url,
        method,
        headers: Object.fromEntries(
          // Everybody may look at what is stored, while the keys may be good for storing alone.
          Object.entries(method === 'HEAD' ? {} : given).filter(([name]) => !browsersOwn.includes(name.toLowerCase())),
        ),
        // Without any, the type would be left out, which is signed.
        data: content ?? '',
        timeout,
        signal,
        responseType: 'text',
        // The client tells refusals itself.
        validateStatus: () => true,
        onUploadProgress({ loaded }) {
          if (!(content instanceof Blob)) return
          parts.set(url, loaded)
          sent([...parts.values()].reduce((sum, bytes) => sum + bytes))
        },
      })
      .catch((failure: Error) => {
        // The client's mark for a line that broke.
        throw Object.assign(failure, { status: -1 })
      })
    if (status === 403 && /<Code>(.*SecurityToken.*|InvalidAccessKeyId)</.test(data)) {
      expired()
      throw again(data)
    }
    if (status >= 500) {
      const times = (outages.get(url) ?? 0) + 1
      outages.set(url, times)
      if (times < patience.times) {
        await new Promise((later) => {
          setTimeout(later, patience.pause)
          signal.addEventListener('abort', later)
        })
        throw again(data)
      }
    }
    return { status, headers, data, res: { status, headers, requestUrls: [url] } }
  }

  return {
    urllib: { request },
    /** In place of the client's way to read a part. */
    partOf: async (file: Blob, start: number, end: number) => file.slice(start, end),
    /** Whether the call was sent that makes the file. */
    mayBeStored: () => mayBeStored,
  }
}
