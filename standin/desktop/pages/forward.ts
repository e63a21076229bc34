/*
 * Relays a browser's request to `answer` as a web `Request` and streams the `Response` back. Only
 * an HTML document for which the caller gave `page` is read into memory whole, because a script
 * tag is put into its text.
 */
import type { IncomingMessage, ServerResponse } from 'node:http'
import { Readable } from 'node:stream'
import { pipeline } from 'node:stream/promises'
import { answer } from './protocol'

/** What an application page gets that its other files don't. */
interface PageExtras {
  script: string
  cookie: string
}

export const isDocument = ({ headers }: IncomingMessage) => headers['sec-fetch-dest'] === 'document'

/** Sends what the main process answers for an address of its own scheme. */
export async function forward(url: string, request: IncomingMessage, response: ServerResponse, page?: PageExtras) {
  const answered = await answer(requestFor(url, request))
  // Answered headers are spread last, so a `cache-control` among them wins over `no-cache`.
  const headers: Record<string, string> = { 'cache-control': 'no-cache', ...Object.fromEntries(answered.headers) }
  if (page && isDocument(request) && headers['content-type']?.startsWith('text/html')) {
    // The added tag makes the body longer than this length says.
    delete headers['content-length']
    response.writeHead(answered.status, { ...headers, 'set-cookie': page.cookie })
    response.end(withScript(await answered.text(), page.script))
    return
  }
  response.writeHead(answered.status, headers)
  if (answered.body) await pipeline(Readable.fromWeb(answered.body as never), response)
  else response.end()
}

function requestFor(url: string, request: IncomingMessage) {
  const { method } = request
  const headers = request.headers as Record<string, string>
  // `Request` throws when a GET or HEAD has a body.
  if (method === 'GET' || method === 'HEAD') return new Request(url, { method, headers })
  const body = Readable.toWeb(request) as ReadableStream
  return new Request(url, { method, headers, body, duplex: 'half' } as RequestInit)
}

/** First in the head, before the page's own scripts. */
function withScript(html: string, address: string) {
  // `\b` keeps `<header>` from matching. Without a head, `<!doctype html><p>` gives place 15: a
  // script before the doctype would bring on quirks mode.
  const head = /<head\b[^>]*>/i.exec(html) ?? /^\s*<!doctype[^>]*>/i.exec(html)
  const place = head ? head.index + head[0].length : 0
  return `${html.slice(0, place)}<script src="${address}"></script>${html.slice(place)}`
}
