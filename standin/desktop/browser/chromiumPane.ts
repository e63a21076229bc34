import { setTimeout } from 'node:timers/promises'
import type { PageEvent } from '../wire'
import { screen } from '../system/screen'
import type { Session } from './chromium'
import type { ChromiumHost } from './chromiumHost'
import type { Frame, Pane, Viewer } from './host'

const stages: Record<string, PageEvent> = {
  DOMContentLoaded: 'dom-ready',
  load: 'load',
  firstPaint: 'paint',
}

interface Surroundings {
  inner: Electron.Size
  outer: Electron.Size
  display: Parameters<typeof screen.measured>[0]
}

/** What a page is asked while it changes may never be answered. */
const patience = 3000
const nothing = { width: 0, height: 0 }
const lookAround = `({
  inner: { width: innerWidth, height: innerHeight },
  outer: { width: outerWidth, height: outerHeight },
  display: {
    bounds: { x: 0, y: 0, width: screen.width, height: screen.height },
    workArea: { x: screen.availLeft, y: screen.availTop, width: screen.availWidth, height: screen.availHeight },
    scaleFactor: devicePixelRatio,
  },
})`

export class ChromiumPane implements Pane {
  /** The address of the window that this page opened last. */
  lastOpened = ''
  #address = ''
  #title = ''
  /** Navigations that the main process asked for are not the page's wish. */
  #asked = false
  /** The page is about to go elsewhere by itself. */
  #goesOn = false
  /** The page refused to be closed. */
  #refused = false
  #placing: Promise<void> = Promise.resolve()

  constructor(
    readonly host: ChromiumHost,
    readonly page: Session,
    readonly targetId: string,
    readonly windowId: number,
    readonly viewer: Viewer,
  ) {}

  async watch() {
    const { page } = this
    page.on('Page.windowOpen', ({ url }) => (this.lastOpened = url))
    page.on('Page.lifecycleEvent', ({ name, frameId }) => {
      const event = stages[name]
      if (event && frameId === this.targetId) this.viewer.pageEvent(event, this.#address, this.#title)
    })
    page.on('Page.frameNavigated', ({ frame }) => {
      if (frame.parentId) return
      this.#arrive(frame)
      this.viewer.pageEvent(frame.unreachableUrl ? 'fail' : 'start', this.#address, '')
    })
    page.on('Page.navigatedWithinDocument', ({ frameId, url }) => {
      if (frameId !== this.targetId) return
      this.#goesOn = false
      this.#address = url
      this.viewer.pageEvent('move', url, this.#title)
    })
    page.on('Fetch.requestPaused', ({ requestId, request, frameId, redirectedRequestId }) => {
      const ownWish = frameId === this.targetId && !redirectedRequestId && !this.#asked
      if (frameId === this.targetId) this.#asked = this.#goesOn = false
      if (!ownWish || this.viewer.mayGo(request.url)) void page.send('Fetch.continueRequest', { requestId })
      else void page.send('Fetch.failRequest', { requestId, errorReason: 'Aborted' })
    })
    page.on('Page.frameRequestedNavigation', ({ frameId, disposition }) => {
      if (frameId === this.targetId && disposition === 'currentTab') this.#goesOn = true
    })
    page.on('Page.javascriptDialogOpening', ({ type }) => {
      if (type !== 'beforeunload') return
      const accept = this.viewer.mustLeave(!this.#asked && !this.#goesOn)
      this.#asked = this.#goesOn = false
      void page.send('Page.handleJavaScriptDialog', { accept })
      // It may go on to another page right after it has refused to be closed.
      this.#refused ||= !accept
    })
    await page.send('Page.enable')
    const { frameTree } = await page.send('Page.getFrameTree')
    this.#arrive(frameTree.frame)
    await page.send('Page.setLifecycleEventsEnabled', { enabled: true })
    await page.send('Fetch.enable', { patterns: [{ resourceType: 'Document' }] })
  }

  #arrive({ url, unreachableUrl = url, mimeType }: { url: string; unreachableUrl?: string; mimeType: string }) {
    this.#address = unreachableUrl
    if (mimeType !== 'application/pdf' || this.viewer.showsPdf()) return
    this.viewer.downloads(url)
    void this.load('about:blank')
  }

  async load(url: string) {
    this.#asked = true
    await this.page.send('Page.navigate', { url })
    this.#asked = false
  }

  async reload(ignoreCache: boolean) {
    this.#asked = true
    await this.page.send('Page.reload', { ignoreCache })
  }

  place(frame: Frame) {
    this.#placing = this.#placing.then(() => this.#take(frame))
    return this.#placing
  }

  /** How the window stands once it has done what it was told: somebody may have changed that by hand. */
  async state() {
    await this.#placing
    const { windowId } = this
    const { bounds } = await this.host.chromium.browser.send('Browser.getWindowBounds', { windowId })
    return bounds.windowState ?? 'normal'
  }

  /** The browser takes a new size only in the normal state, and a state only without a size. */
  async #take({ width, height, state, visible, ...frame }: Frame) {
    const { windowId, host } = this
    const set = (bounds: object) => host.chromium.browser.send('Browser.setWindowBounds', { windowId, bounds })
    const windowState = visible || !host.isWatched ? state : 'minimized'
    await set({ windowState: 'normal' })
    if (windowState === 'normal') {
      const size = { width: width + host.border.width, height: height + host.border.height }
      const { x: left, y: top } = screen.placeFor(frame, size)
      await set({ left, top, ...size })
    } else await set({ windowState })
  }

  /** Of the page and of the browser's frame around it. Only a page can see them, and what the screen is like. */
  async sizes() {
    for (let tries = 1; ; tries++) {
      // A page that reloads at this moment can't answer, and a new window may not have its size yet.
      const looking = (this.run(lookAround) as Promise<Surroundings>).catch(() => undefined)
      const seen = await Promise.race([looking, setTimeout(patience, undefined)])
      const { inner = nothing, outer = nothing, display } = seen ?? {}
      const border = { width: outer.width - inner.width, height: outer.height - inner.height }
      if (display) screen.measured(display)
      if ((inner.width && border.width >= 0 && border.height >= 0) || tries === 20) return { ...inner, border }
      await setTimeout(50)
    }
  }

  async focus() {
    await this.page.send('Page.bringToFront')
  }

  async run(expression: string) {
    const { result, exceptionDetails } = await this.page.send('Runtime.evaluate', {
      expression,
      awaitPromise: true,
      returnByValue: true,
      userGesture: true,
    })
    if (exceptionDetails) throw new Error(exceptionDetails.exception?.description ?? exceptionDetails.text)
    return result.value as unknown
  }

  async openDevTools() {
    await this.host.chromium.browser.send('Target.openDevTools', { targetId: this.targetId })
  }

  async close(asking: boolean) {
    if (asking) {
      this.#refused = false
      await Promise.race([this.page.send('Page.close'), setTimeout(patience)])
      // A page on its way to another one misses the question, and would stay for ever.
      await setTimeout(1000)
      if (this.#refused) return
    }
    await this.host.chromium.browser.send('Target.closeTarget', { targetId: this.targetId })
  }

  /** The browser itself tells when the window is closed. */
  left() {}
}
