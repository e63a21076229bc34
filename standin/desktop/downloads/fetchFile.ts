import { createWriteStream } from 'node:fs'
import { rm } from 'node:fs/promises'
import { basename } from 'node:path'
import { Readable } from 'node:stream'
import { pipeline } from 'node:stream/promises'
import { DownloadItem } from './downloadItem'

/** Fetches an address for a window. `begin` decides where it is saved, or that it isn't. */
export async function fetchFile(url: string, begin: (item: DownloadItem) => boolean) {
  let connection = new AbortController()
  let received = 0
  const ask = () =>
    fetch(url, {
      signal: connection.signal,
      headers: { 'accept-encoding': 'identity', ...(received && { range: `bytes=${received}-` }) },
    })
  const first = await ask().catch(() => undefined)
  const about = { url, fileName: fileName(url, first), totalBytes: Number(first?.headers.get('content-length') ?? 0) }
  const part = () => `${item.savePath}.crdownload`
  const stop = () => connection.abort()
  const item = new DownloadItem(about, {
    pause: stop,
    resume: () => void run(),
    cancel() {
      stop()
      void rm(part(), { force: true })
    },
  })

  async function run(answer?: Response) {
    connection = new AbortController()
    const { signal } = connection
    try {
      const { body, status } = answer ?? (await ask())
      if (status !== 206) received = 0
      const file = createWriteStream(part(), { flags: received ? 'a' : 'w' })
      const counted = Readable.fromWeb(body as never).on('data', (bytes: Buffer) =>
        item.receive((received += bytes.length)),
      )
      await pipeline(counted, file, { signal })
      await item.complete(part())
    } catch {
      if (!signal.aborted) item.interrupt()
    }
  }

  if (!begin(item)) item.cancel()
  else if (first?.ok) await run(first)
  else if (first) item.end('interrupted')
  else item.interrupt()
}

/** As the server names it, else the end of the address. */
function fileName(url: string, answer?: Response) {
  const disposition = answer?.headers.get('content-disposition') ?? ''
  const [, encoded, plain] = /filename\*=UTF-8''([^;]+)|filename="?([^";]+)/i.exec(disposition) ?? []
  const last = new URL(answer?.url ?? url).pathname.split('/').at(-1)
  return basename(encoded ? decodeURIComponent(encoded) : (plain ?? decodeURIComponent(last || 'download')))
}
