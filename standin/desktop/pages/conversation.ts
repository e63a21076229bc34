import { readFileSync } from 'node:fs'
import { join } from 'node:path'
import type { Drawing, Drawings } from '../drawings'
import { keys } from '../menu/keys'
import type { ToPage } from '../wire'
import { type Heard, PageLink } from './pageLink'
import { pageServer } from './server'

interface Listener {
  hear(message: Heard, link: PageLink): void
  /** A page has gone, perhaps to come back. */
  left(): void
  /** A page could not be had. */
  fail(url: string, reason: string): void
}

let lastDrawing = 0

/** What one window's pages and this program tell each other. Each loading has its own link, of which the latest counts. */
export class Conversation {
  readonly #links = new Map<string, PageLink>()
  readonly #listener: Listener
  readonly #key: string
  #latest: PageLink | undefined

  constructor(preload: string | undefined, listener: Listener) {
    this.#listener = listener
    this.#key = pageServer.admit({
      script: () => pageScript(preload),
      connect: (load, socket) => {
        this.#linkOf(load).connect(socket)
        socket.once('close', () => {
          this.#links.delete(load)
          listener.left()
        })
      },
      ask: (load, question) => this.#linkOf(load).ask(question),
      fail: (url, reason) => listener.fail(url, reason),
    })
    keys.on('change', this.#tellKeys)
  }

  /** Where the browser finds a page of this window. */
  addressOf(url: string) {
    return pageServer.addressOf(this.#key, url)
  }

  isConnected() {
    return this.#links.size > 0
  }

  /** A message for a page that is still loading is lost. */
  tell(message: ToPage) {
    this.#latest?.tell(message)
  }

  /** Lets the page draw what the system would show. Gives nothing when the page goes meanwhile. */
  draw<D extends Drawing>(what: D, options: Drawings[D]['options']) {
    const id = ++lastDrawing
    const result = this.#latest?.draw(id, what, options) ?? Promise.resolve()
    return { result: result as Promise<Drawings[D]['result']>, erase: () => this.tell({ kind: 'erase', id }) }
  }

  /** The window shows a site that doesn't talk. */
  interrupt() {
    this.#latest = undefined
  }

  end() {
    pageServer.dismiss(this.#key)
    keys.off('change', this.#tellKeys)
  }

  readonly #tellKeys = () => this.tell({ kind: 'keys', keys: keys.list() })

  #linkOf(load: string) {
    const link = this.#links.get(load) ?? new PageLink((message, link) => this.#hear(message, link))
    this.#links.set(load, link)
    return link
  }

  #hear(message: Heard, link: PageLink) {
    if (message.kind === 'event') {
      link.url = pageServer.urlOf(message.url)
      if (message.name === 'start') {
        this.#latest = link
        this.#tellKeys()
      }
      // The end of a former page is of no interest.
      if (link !== this.#latest) return
    }
    this.#listener.hear(message, link)
  }
}

let common: string | undefined

/** What stands before the page's own scripts: this program's side of the page, then the window's preload script. */
function pageScript(preload?: string) {
  common ??= readFileSync(join(__dirname, 'desktopPage.js'), 'utf8')
  const { platform, arch, versions } = process
  const shown = JSON.stringify({ platform, arch, versions, type: 'renderer', contextIsolated: true, sandboxed: true })
  const own = preload ? readFileSync(preload, 'utf8') : ''
  return `${common}\ndesktopPage.run(${shown}, function (require, module, exports, process, window, self, globalThis) {${own}\n})`
}
