import { mkdir, open, rm } from 'node:fs/promises'
import { basename, dirname } from 'node:path'
import { DownloadItem } from './downloadItem'

/** Fetches an address for a window. `begin` decides where it is saved, or that it isn't. */
export async function fetchFile(url: string, begin: (item: DownloadItem, statusCode: number) => boolean) {
  let connection = new AbortController()
  let received = 0
  let running = Promise.resolve()
  const ask = () => {
    connection = new AbortController()
    const headers = { 'accept-encoding': 'identity', ...(received && { range: `bytes=${received}-` }) }
    return fetch(url, { signal: connection.signal, headers })
  }
  const first = await ask().catch(() => undefined)
  const about = { url, fileName: fileName(url, first), totalBytes: Number(first?.headers.get('content-length') ?? 0) }
  const part = () => `${item.savePath}.crdownload`
  const stop = () => connection.abort()
  const item = new DownloadItem(about, {
    pause: stop,
    resume: () => void (running = running.then(() => run())),
    cancel() {
      stop()
      void running.then(() => rm(part(), { force: true }))
    },
  })

  async function run(answer?: Response) {
    try {
      const { body, status } = answer ?? (await ask())
      if (status !== 206) received = 0
      await mkdir(dirname(part()), { recursive: true })
      const file = await open(part(), received ? 'a' : 'w')
      try {
        for await (const bytes of body ?? []) {
          await file.write(bytes as Uint8Array)
          item.receive((received += (bytes as Uint8Array).length))
        }
      } finally {
        await file.close()
      }
      await item.complete(part())
    } catch {
      if (!connection.signal.aborted) item.interrupt()
    }
  }

  // A browser takes a part for the whole if it names its place.
  const isTaken = first?.ok && (first.status !== 206 || first.headers.has('content-range'))
  if (!begin(item, first?.status ?? 0)) item.cancel()
  else if (isTaken) running = run(first)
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
