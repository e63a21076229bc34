import { randomBytes, randomInt } from 'node:crypto'
import { readFileSync, writeFileSync } from 'node:fs'
import { createServer, type IncomingMessage, type ServerResponse } from 'node:http'
import type { AddressInfo } from 'node:net'
import { join } from 'node:path'
import { buffer } from 'node:stream/consumers'
import { type WebSocket, WebSocketServer } from 'ws'
import { forward, isDocument } from './forward'
import { isOwnScheme } from './protocol'

/** What stands behind the key in the addresses of one window's pages. */
interface Door {
  /** Runs in the page before its own scripts. */
  script(): string
  /** `load` tells one loading of the page from the next. */
  connect(load: string, socket: WebSocket): void
  /** A question for which the page stands still. */
  ask(load: string, question: Uint8Array): Promise<Uint8Array>
  /** A page of the window could not be had. */
  fail(url: string, reason: string): void
}

const newKey = () => randomBytes(16).toString('hex')
const loopback = /^(127\.0\.0\.1|localhost|\[::1\])(:\d+)?$/

/**
 * Serves the pages of the application's own schemes on this computer: app://workbench/index.html stands at
 * http://127.0.0.1:PORT/KEY/app/workbench/index.html. Only who was given a window's key gets in.
 */
class PageServer {
  readonly #doors = new Map<string, Door>()
  /** Each message has its turn, as on the desktop: what answers the first one is on its way before the next is heard. */
  readonly #sockets = new WebSocketServer({ noServer: true, maxPayload: 2 ** 30, allowSynchronousEvents: false })
  /** Connections that rest stay: a busy browser would ask for a part of a page just when one is being closed. */
  readonly #server = createServer({ keepAliveTimeout: 0 }, (request, response) => {
    this.#serve(request, response).catch((error: unknown) => {
      if (!response.headersSent) response.writeHead(404, { 'content-type': 'text/plain; charset=utf-8' })
      response.end(String(error))
    })
  })
  readonly #rootKey = newKey()
  #entrance = { key: '', place: (): string | undefined => undefined }
  #origin = ''
  /** Where the application's pages come from, as the main process knows it. */
  pageOrigin = ''

  /** Local storage belongs to the port, so the same folder of user data gets the same one each time. */
  async start(userData: string) {
    const file = join(userData, 'port')
    const remembered = portIn(file)
    if (!remembered || !(await this.#listen(remembered))) {
      let port
      do port = randomInt(20_000, 32_000)
      while (!(await this.#listen(port)))
      if (!remembered) writeFileSync(file, String(port))
    }
    this.#origin = `http://127.0.0.1:${(this.#server.address() as AddressInfo).port}`
    this.#server.on('upgrade', (request: IncomingMessage, socket, head) => {
      const { door, load, path } = this.#find(request)
      if (!door || path !== '~/socket' || request.headers.origin !== `http://${request.headers.host}`) socket.destroy()
      else this.#sockets.handleUpgrade(request, socket, head, (page) => door.connect(load, page))
    })
  }

  #listen(port: number) {
    return new Promise<boolean>((resolve, reject) => {
      this.#server.once('error', (error: NodeJS.ErrnoException) =>
        error.code === 'EADDRINUSE' || error.code === 'EACCES' ? resolve(false) : reject(error),
      )
      this.#server.listen(port, '127.0.0.1', () => resolve(true))
    })
  }

  /** Gives an address that any browser may open, to be led where `place` says at that moment. */
  openEntrance(place: () => string | undefined) {
    this.#entrance = { key: newKey(), place }
    return `${this.#origin}/${this.#entrance.key}/`
  }

  stop() {
    this.#server.close()
    this.#server.closeAllConnections()
  }

  /** Gives the key under which the window's pages are found. */
  admit(door: Door) {
    const key = newKey()
    this.#doors.set(key, door)
    return key
  }

  dismiss(key: string) {
    this.#doors.delete(key)
  }

  /** Where the browser finds an address of the main process. */
  addressOf(key: string, url: string) {
    const { protocol, host, pathname, search, hash } = new URL(url)
    const scheme = protocol.slice(0, -1)
    if (!isOwnScheme(scheme)) return url
    this.pageOrigin = `${protocol}//${host}`
    return `${this.#origin}/${key}/${scheme}/${host || '-'}${pathname}${search}${hash}`
  }

  /** The address as the main process knows it. */
  urlOf(address: string) {
    const [, scheme, host, path] = /^http:\/\/[^/]+\/[\da-f]{32}\/([^/]+)\/([^/]+)(\/.*)$/s.exec(address) ?? []
    return path ? `${scheme}://${host === '-' ? '' : host}${path}` : address
  }

  get host() {
    return new URL(this.#origin).host
  }

  isOwn(address: string) {
    return address.startsWith(`${this.#origin}/`)
  }

  #find(request: IncomingMessage) {
    const { pathname, searchParams } = new URL(request.url ?? '/', 'http://127.0.0.1')
    const [, key = '', path = ''] = /^\/([\da-f]{32})\/(.*)$/s.exec(pathname) ?? []
    const isHere = loopback.test(request.headers.host ?? '')
    return { key, path, load: searchParams.get('load') ?? '', door: isHere ? this.#doors.get(key) : undefined }
  }

  async #serve(request: IncomingMessage, response: ServerResponse) {
    const { door, key, path, load } = this.#find(request)
    if (key && key === this.#entrance.key) {
      const location = this.#entrance.place()
      response.writeHead(location ? 302 : 503, location ? { location } : { refresh: '1' }).end()
    } else if (!door) {
      const root = this.#rootOf(request)
      // Browsers ask for it by themselves.
      if (request.url === '/favicon.ico') response.writeHead(204).end()
      else if (root) await forward(root + request.url, request, response)
      else response.writeHead(403).end()
    } else if (path === '~/page.js') {
      response.writeHead(200, { 'content-type': 'text/javascript; charset=utf-8' }).end(door.script())
    } else if (path === '~/ask' && request.headers.origin === `http://${request.headers.host}`) {
      response.writeHead(200).end(await door.ask(load, await buffer(request)))
    } else {
      const url = this.urlOf(`${this.#origin}${request.url}`)
      const page = {
        script: `/${key}/~/page.js`,
        cookie: `root${request.socket.localPort}=${this.#rootKey}${/^[^/]+\/\/[^/]*/.exec(url)?.[0]}; Path=/; HttpOnly; SameSite=Strict`,
      }
      await forward(url, request, response, page).catch((error: unknown) => {
        if (isDocument(request)) door.fail(url, String(error))
        throw error
      })
    }
  }

  /** An address without a key ("/x.js") starts at the root of the page that asks, of which a cookie knows. */
  #rootOf({ headers, socket }: IncomingMessage) {
    const [, key, root] =
      new RegExp(`\\broot${socket.localPort}=([\\da-f]{32})([^;]+)`).exec(headers.cookie ?? '') ?? []
    return loopback.test(headers.host ?? '') && key === this.#rootKey ? root : undefined
  }
}

function portIn(file: string) {
  try {
    return Number(readFileSync(file, 'utf8'))
  } catch {
    return 0
  }
}

export const pageServer = new PageServer()
