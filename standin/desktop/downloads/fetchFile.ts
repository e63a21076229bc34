import { randomUUID } from 'node:crypto'
import { mkdir, open, rm } from 'node:fs/promises'
import http, { type IncomingMessage, type RequestOptions } from 'node:http'
import https from 'node:https'
import { basename, dirname } from 'node:path'
import { DownloadItem } from './downloadItem'

interface Answer {
  /** Where it came from in the end. */
  url: string
  status: number
  message: IncomingMessage
}

/** Asks for an address and goes where it leads. `fetch` would take a chunked answer for whole when it is cut off. */
async function ask(url: string, options: RequestOptions, redirects = 20): Promise<Answer> {
  const { get } = url.startsWith('https:') ? https : http
  const message = await new Promise<IncomingMessage>((resolve, reject) =>
    get(url, options, resolve).on('error', reject),
  )
  const { statusCode: status = 0, headers } = message
  if (status < 300 || status > 399 || !headers.location || !redirects) return { url, status, message }
  message.destroy()
  return ask(new URL(headers.location, url).href, options, redirects - 1)
}

/** Older versions of Node.js leave two letters of a path as they are, which the browser encodes. */
function asBrowserWrites(url: string) {
  const address = new URL(url)
  address.pathname = address.pathname.replace(/[|^]/g, encodeURIComponent)
  return address.href
}

/** Fetches an address for a window. `begin` decides where it is saved, or that it isn't. */
export async function fetchFile(address: string, begin: (item: DownloadItem, statusCode: number) => boolean) {
  const url = asBrowserWrites(address)
  let connection = new AbortController()
  let received = 0
  let running = Promise.resolve()
  const connect = () => {
    connection = new AbortController()
    const headers = { 'accept-encoding': 'identity', ...(received && { range: `bytes=${received}-` }) }
    return ask(url, { signal: connection.signal, headers })
  }
  const first = await connect().catch(() => undefined)
  const facts = first?.message.headers ?? {}
  const fileName = nameFrom(first?.url ?? url, facts['content-disposition'])
  const about = { url, fileName, totalBytes: Number(facts['content-length'] ?? 0) }
  // Its own: what is left of a cancelled download goes while the next one for that place may be arriving.
  const mark = randomUUID()
  const part = () => `${item.savePath}.${mark}.crdownload`
  const stop = () => connection.abort()
  const item = new DownloadItem(about, {
    pause: stop,
    resume: () => void (running = running.then(() => run())),
    cancel() {
      stop()
      void running.then(() => rm(part(), { force: true }))
    },
  })

  async function run(answer?: Answer) {
    try {
      const { message, status } = answer ?? (await connect())
      if (status !== 206) received = 0
      await mkdir(dirname(part()), { recursive: true })
      const file = await open(part(), received ? 'a' : 'w')
      try {
        for await (const bytes of message as AsyncIterable<Buffer>) {
          await file.write(bytes)
          item.receive((received += bytes.length))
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
  const status = first?.status ?? 0
  const isTaken = status >= 200 && status < 300 && (status !== 206 || 'content-range' in facts)
  if (!begin(item, status)) item.cancel()
  else if (isTaken) running = run(first)
  else if (first) {
    stop()
    item.end('interrupted')
  } else item.interrupt()
}

/** As the server names it, else the end of the address. */
function nameFrom(url: string, disposition = '') {
  const [, encoded, plain] = /filename\*=UTF-8''([^;]+)|filename="?([^";]+)/i.exec(disposition) ?? []
  const last = new URL(url).pathname.split('/').at(-1)
  return basename(encoded ? decodeURIComponent(encoded) : (plain ?? decodeURIComponent(last || 'download')))
}
