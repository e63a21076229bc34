/*
 * Keeps the schemes that the application registers and finds the response for a request by the
 * scheme of its address. A registered handler comes first, so one for `file` takes the place of
 * reading from disk. A scheme with neither handler nor disk behind it makes `answer` reject.
 */
import { open } from 'node:fs/promises'
import { extname } from 'node:path'
import { Readable } from 'node:stream'
import { fileURLToPath } from 'node:url'
import { guard } from '../missing'

type Handler = (request: Request) => Response | Promise<Response>

const handlers = new Map<string, Handler>()
const privileged = new Set<string>()

/** The application's own schemes. Pages of these and of `file:` are served by this program. */
export const protocol = guard('protocol', {
  registerSchemesAsPrivileged(schemes: { scheme: string }[]) {
    for (const { scheme } of schemes) privileged.add(scheme)
  },
  handle(scheme: string, handler: Handler) {
    if (handlers.has(scheme)) throw new Error(`Failed to register protocol: ${scheme}`)
    handlers.set(scheme, handler)
  },
})

/**
 * A privileged scheme counts as own even before it has a handler; until then `answer` rejects its
 * addresses.
 */
export const isOwnScheme = (scheme: string) => scheme === 'file' || handlers.has(scheme) || privileged.has(scheme)

/** Answers an address of an own scheme. */
export async function answer(request: Request): Promise<Response> {
  const scheme = request.url.slice(0, request.url.indexOf(':'))
  const handler = handlers.get(scheme)
  if (handler) return handler(request)
  if (scheme === 'file') return fileResponse(request.url)
  throw new Error('net::ERR_UNKNOWN_URL_SCHEME')
}

const types: Record<string, string> = {
  '.html': 'text/html; charset=utf-8',
  '.js': 'text/javascript; charset=utf-8',
  '.mjs': 'text/javascript; charset=utf-8',
  '.css': 'text/css; charset=utf-8',
  '.json': 'application/json',
  '.map': 'application/json',
  '.txt': 'text/plain; charset=utf-8',
  '.svg': 'image/svg+xml',
  '.png': 'image/png',
  '.jpg': 'image/jpeg',
  '.jpeg': 'image/jpeg',
  '.gif': 'image/gif',
  '.webp': 'image/webp',
  '.ico': 'image/x-icon',
  '.woff': 'font/woff',
  '.woff2': 'font/woff2',
  '.ttf': 'font/ttf',
  '.mp4': 'video/mp4',
  '.mp3': 'audio/mpeg',
  '.wasm': 'application/wasm',
  '.pdf': 'application/pdf',
}

async function fileResponse(url: string) {
  const path = fileURLToPath(url)
  // A failed open becomes undefined, so a missing file and a folder end in the same error below.
  const file = await open(path).catch(() => undefined)
  const stats = await file?.stat()
  if (!file || !stats?.isFile()) {
    // Some systems let a folder be opened, and its handle would otherwise stay open after the
    // throw.
    await file?.close()
    throw new Error('net::ERR_FILE_NOT_FOUND')
  }
  // The read stream owns the handle from here and closes it when it ends or is destroyed.
  return new Response(Readable.toWeb(file.createReadStream()) as ReadableStream, {
    headers: {
      'content-type': types[extname(path).toLowerCase()] ?? 'application/octet-stream',
      'content-length': String(stats.size),
    },
  })
}
