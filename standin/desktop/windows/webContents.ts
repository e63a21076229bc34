/*
 * Stands between the main process, the window that owns the page and the pane on the screen.
 * `loadURL` opens the pane the first time and reuses it later; other actions wait for it through
 * `act`. News of the page arrives by two roads, the viewer callbacks that the host calls and the
 * messages of the conversation, and both meet in `#happened`, which updates the state and emits
 * Electron's events. Requests to close, focus or open windows are passed to the owner, which calls
 * `end` when it has gone.
 */
import { EventEmitter } from 'node:events'
import { app, PreventableEvent } from '../app'
import { display, type Frame, type Pane, type Viewer } from '../browser/host'
import { session } from '../downloads/session'
import { deliver } from '../ipcMain'
import { guard } from '../missing'
import { Conversation } from '../pages/conversation'
import type { Heard, PageLink } from '../pages/pageLink'
import { pageServer } from '../pages/server'
import type { PageEvent } from '../wire'

/** The window around a page. */
export interface Owner {
  /**
   * Asked for when the pane is first opened.
   */
  frame(): Frame
  /** The first content was drawn. */
  painted(): void
  touched(): void
  /** The window's state, which somebody may have changed by hand. */
  stands(state: Frame['state']): void
  pressed(accelerator: string): void
  /** The page wants a further window, and may have it. */
  opens(url: string, options?: Electron.BrowserWindowConstructorOptions): object
  /** Perhaps by hand. */
  closes(): void
  /** The page refused to be closed. */
  stays(): void
  /**
   * Must bear being called again: a pane that fails to open reports it even if the window was
   * destroyed meanwhile.
   */
  gone(): void
}

type OpenHandler = Parameters<Electron.WebContents['setWindowOpenHandler']>[0]

const all = new Set<WebContents>()
let lastId = 0

export class WebContents extends EventEmitter {
  readonly id = ++lastId
  readonly session = session.defaultSession
  /** On the screen, from the first loading on. */
  pane: Promise<Pane> | undefined
  targetId = ''
  #url = ''
  #title = ''
  #isLoading = false
  #destroyed = false
  #openHandler: OpenHandler = () => ({ action: 'allow' })
  /**
   * Settles the promise of the latest `loadURL`. Before the first one it does nothing, and on a
   * promise already settled it has no effect.
   */
  #settle = (_failure?: Error) => {}
  readonly #owner: Owner
  readonly #showsPdf: boolean
  readonly conversation: Conversation

  constructor(owner: Owner, { preload, plugins = false }: Electron.WebPreferences = {}) {
    super()
    this.#owner = owner
    this.#showsPdf = plugins
    this.conversation = new Conversation(preload, {
      hear: (message, link) => this.#hear(message, link),
      left: () => void this.pane?.then((pane) => pane.left()),
      fail: (url, reason) => this.#happened('fail', url, reason),
    })
    all.add(this)
    app.emit('web-contents-created', {}, this)
  }

  getURL() {
    return this.#url
  }

  getTitle() {
    return this.#title
  }

  isDestroyed() {
    return this.#destroyed
  }

  loadURL(url: string) {
    this.#url = url
    const loaded = new Promise<void>((resolve, reject) => {
      this.#settle = (failure) => (failure ? reject(failure) : resolve())
    })
    // Who doesn't wait needs no warning.
    loaded.catch(() => {})
    this.emit('did-start-navigation', { url, isMainFrame: true, isSameDocument: false })
    this.#startLoading()
    const { host } = display
    const address = this.conversation.addressOf(url)
    // Without a host there is nothing to load on, so the promise resolves at once.
    if (!host) this.#settle()
    else if (this.pane) this.act((pane) => pane.load(address))
    else this.#open(host.open(address, this.#owner.frame(), this.#viewer))
    return loaded
  }

  #open(opening: Promise<Pane>) {
    this.pane = opening
    opening.catch((error: unknown) => {
      console.error(error)
      // The owner then calls `end`, which rejects the promise that `loadURL` gave.
      this.#owner.gone()
    })
  }

  /** Does something with the window on the screen, once it is there. */
  act(action: (pane: Pane) => Promise<unknown>) {
    // Before the first loading there is no pane, and the action is dropped, not kept for later.
    // Actions start in the order of the calls, but none waits for the one before it to finish.
    void this.pane?.then(action).catch((error: unknown) => {
      // Once the page has ended, a failing action is no news.
      if (!this.#destroyed) console.error(error)
    })
  }

  isLoading() {
    return this.#isLoading
  }

  reload() {
    this.#startLoading()
    this.act((pane) => pane.reload(false))
  }

  reloadIgnoringCache() {
    this.#startLoading()
    this.act((pane) => pane.reload(true))
  }

  send(channel: string, ...args: unknown[]) {
    this.conversation.tell({ kind: 'message', channel, args })
  }

  setWindowOpenHandler(handler: OpenHandler) {
    this.#openHandler = handler
  }

  async executeJavaScript(code: string): Promise<unknown> {
    // Waits for a pane that is still opening, and gives undefined if nothing was ever loaded.
    return (await this.pane)?.run(code)
  }

  downloadURL(url: string) {
    this.session.download(url, this)
  }

  openDevTools() {
    this.act((pane) => pane.openDevTools())
  }

  close({ waitForBeforeUnload = false } = {}) {
    // With a pane, the news that it has gone comes later through the viewer; without one, nobody
    // else would send it.
    if (this.pane) this.act((pane) => pane.close(waitForBeforeUnload))
    else this.#owner.gone()
  }

  /** The window has gone. */
  end() {
    if (this.#destroyed) return
    this.#destroyed = true
    all.delete(this)
    this.conversation.end()
    // Whoever still waits for a loading gets an error instead of waiting forever.
    this.#settle(new Error(`ERR_FAILED (-2) loading '${this.#url}'`))
    this.emit('destroyed')
  }

  /**
   * What the host may ask and report. It is handed over once, with the opening, and serves the
   * pane through all later loadings.
   */
  readonly #viewer: Viewer = {
    showsPdf: () => this.#showsPdf,
    downloads: (address) => this.downloadURL(address),
    placed: (targetId) => (this.targetId = targetId),
    pageEvent: (name, address, title) => {
      // Events of the page server's own addresses are dropped here; pages that hold a conversation
      // report theirs through `#hear`.
      if (pageServer.isOwn(address)) return
      if (name === 'start') this.conversation.interrupt()
      this.#happened(name, address, title)
    },
    mayGo: (address) => {
      const way = { url: pageServer.urlOf(address), isMainFrame: true }
      const event = Object.assign(new PreventableEvent(), way)
      this.emit('will-navigate', event, way.url)
      // `did-start-navigation` is emitted only if no listener prevented `will-navigate`; the
      // result tells the host whether to go on.
      if (!event.defaultPrevented) this.emit('did-start-navigation', { ...way, isSameDocument: false })
      return !event.defaultPrevented
    },
    opened: (address) => {
      const url = pageServer.urlOf(address)
      const details = {
        url,
        frameName: '',
        features: '',
        disposition: 'new-window' as const,
        referrer: { url: '', policy: 'default' as const },
      }
      const answer = this.#openHandler(details)
      // The handler decides before a window exists. On any answer but `allow` nothing is created
      // and no event follows.
      if (answer.action === 'allow')
        this.emit('did-create-window', this.#owner.opens(url, answer.overrideBrowserWindowOptions), details)
    },
    mustLeave: (closes) => {
      // The window's `close` listeners are asked before the page's objection is dealt with. If
      // `close()` has asked them already, the owner doesn't ask twice.
      if (closes) this.#owner.closes()
      const event = new PreventableEvent()
      this.emit('will-prevent-unload', event)
      // Nobody else is asked: it simply stays.
      if (!event.defaultPrevented) this.#owner.stays()
      // The sense is Electron's: preventing `will-prevent-unload` overrules the page, so true
      // means that it leaves.
      return event.defaultPrevented
    },
    gone: () => this.#owner.gone(),
    crashed: () => {
      if (this.#isLoading) this.#stopLoading()
      this.emit('render-process-gone', {}, { reason: 'crashed', exitCode: 1 })
    },
    isConnected: () => this.conversation.isConnected(),
    touchedAt: 0,
    tell: (message) => this.conversation.tell(message),
  }

  /**
   * The address of an event is taken from the link, not from the message. What is neither an
   * event, a key nor a closed tab goes on to `ipcMain`, with the link it came by.
   */
  #hear(message: Heard, link: PageLink) {
    if (message.kind === 'event') this.#happened(message.name, link.url, message.title)
    else if (message.kind === 'key') this.#owner.pressed(message.accelerator)
    else if (message.kind === 'closed') display.host?.closed?.(message.address)
    else deliver(message, this, link)
  }

  #startLoading() {
    this.#isLoading = true
    this.emit('did-start-loading')
  }

  #stopLoading(failure?: Error) {
    // Cleared before the event, so that a listener who asks `isLoading` gets false.
    this.#isLoading = false
    this.emit('did-stop-loading')
    this.#settle(failure)
  }

  #happened(name: PageEvent, url: string, title: string) {
    // Set before any event, so that listeners find the new address in `getURL`.
    this.#url = url
    // On `fail` this argument carries the reason, which must not become the title. A `title` event
    // needs no branch below, as its work is done here.
    if (name !== 'fail' && title !== this.#title) {
      this.#title = title
      this.emit('page-title-updated', {}, title, true)
    }
    if (name === 'start') {
      // `loadURL` and `reload` have announced the loading already; this is for navigation that the
      // page began itself.
      if (!this.#isLoading) this.#startLoading()
      this.emit('did-navigate', {}, url, 200, 'OK')
    } else if (name === 'dom-ready') this.emit('dom-ready', {})
    else if (name === 'load') {
      this.emit('did-finish-load', {})
      // Comes after `did-finish-load`, so both events are out before the promise of `loadURL`
      // resolves.
      this.#stopLoading()
    } else if (name === 'fail') {
      this.emit('did-fail-load', {}, -2, title, url, true)
      this.#stopLoading(new Error(`ERR_FAILED (-2) loading '${url}': ${title}`))
    } else if (name === 'paint') this.#owner.painted()
    else if (name === 'move') this.emit('did-navigate-in-page', {}, url, true)
    else if (name === 'touch') {
      this.#viewer.touchedAt = Date.now()
      this.#owner.touched()
    } else if (name === 'resize' && display.host?.isWatched)
      this.act(async (pane) => this.#owner.stands(await pane.state()))
  }
}
guard('webContents', WebContents.prototype)

export const webContents = guard('webContents', {
  // Gives undefined for an unknown id, and for a page that has ended, since `end` takes it out of
  // the set.
  fromDevToolsTargetId: (targetId: string) => [...all].find((page) => page.targetId === targetId),
})
