/*
 * Opens windows in one running Chromium and passes on what happens to them. `open` gets a target,
 * attaches a session to it and wraps both in a pane; the browser's events then find that pane by
 * its target id and reach its viewer. `prepare` has to come first, since targets are announced
 * only once discovery is on.
 */
import { spawn } from 'node:child_process'
import { join } from 'node:path'
import { pageServer } from '../pages/server'
import type { Chromium } from './chromium'
import { ChromiumPane } from './chromiumPane'
import { followOwnDownloads } from './ownDownloads'
import type { Frame, Host, Viewer } from './host'
import { permitted } from './permissions'

interface Target {
  targetId: string
  type: string
  url: string
  openerId?: string
}

/** Shows each window as one of a running Chromium. */
export class ChromiumHost implements Host {
  /** What the browser's own frame takes of a window. */
  border = { width: 0, height: 0 }
  readonly #panes = new Map<string, ChromiumPane>()

  constructor(
    readonly chromium: Chromium,
    readonly isWatched: boolean,
  ) {
    const { browser } = chromium
    browser.on('Target.targetDestroyed', ({ targetId }) => this.#forget(targetId))
    browser.on('Target.targetCrashed', ({ targetId }) => this.#panes.get(targetId)?.viewer.crashed())
    browser.on('Target.targetCreated', ({ targetInfo }) => this.#openedByPage(targetInfo))
    void chromium.ended.then(() => [...this.#panes.keys()].forEach((id) => this.#forget(id)))
  }

  async prepare() {
    const { browser, profile } = this.chromium
    await Promise.all([
      browser.send('Target.setDiscoverTargets', { discover: true }),
      followOwnDownloads(browser, join(profile, 'downloads')),
    ])
    return this
  }

  async open(address: string, frame: Frame, viewer: Viewer) {
    const { browser } = this.chromium
    // Granted before the window exists, so the page has its permissions from the start.
    await browser.send('Browser.grantPermissions', permitted(pageServer.urlOf(address)))
    const targetId = this.isWatched ? await this.#createWindow(address) : await this.#createTarget(address, frame)
    viewer.placed(targetId)
    const session = await this.chromium.attach(targetId)
    const { windowId } = await browser.send('Browser.getWindowForTarget', { targetId })
    const pane = new ChromiumPane(this, session, targetId, windowId, viewer)
    // Known before the first wait on the pane, so a crash or closing during `watch` already
    // reaches the viewer.
    this.#panes.set(targetId, pane)
    await pane.watch()
    const { width, height, border } = await pane.sizes()
    this.border = border
    // The border is zero until a first window has been measured, so that one may come out too
    // small and is placed again.
    const fits = width === frame.width && height === frame.height && frame.state === 'normal'
    if (this.isWatched || !fits) await pane.place(frame)
    return pane
  }

  async end() {
    await this.chromium.close()
  }

  async #createTarget(url: string, { x: left, y: top, width, height }: Frame) {
    // With a border of 16 by 88, a frame of 800 by 600 asks for 816 by 688.
    const size = { width: width + this.border.width, height: height + this.border.height }
    const target = { url, newWindow: true, left, top, ...size }
    return (await this.chromium.browser.send('Target.createTarget', target)).targetId
  }

  /** Only a further start of the browser opens a window without an address bar. */
  #createWindow(address: string) {
    const { program, profile, switches, browser } = this.chromium
    return new Promise<string>((resolve, reject) => {
      const found = ({ targetInfo: { targetId, type, url } }: { targetInfo: Target }) => {
        // An open window of the same address has its pane already and is passed over.
        if (type !== 'page' || url !== address || this.#panes.has(targetId)) return
        browser.off('Target.targetCreated', found)
        browser.off('Target.targetInfoChanged', found)
        resolve(targetId)
      }
      browser.on('Target.targetCreated', found)
      browser.on('Target.targetInfoChanged', found)
      // With the same profile this start hands over to the running browser and exits, so code 0 is
      // no failure.
      spawn(program, [`--app=${address}`, `--user-data-dir=${profile}`, ...switches], { stdio: 'ignore' })
        .once('error', reject)
        .once('exit', (code) => code && reject(new Error(`The browser opened no window and ended with ${code}`)))
    })
  }

  #openedByPage({ targetId, openerId = '', url }: Target) {
    const opener = this.#panes.get(openerId)
    // Windows opened by `open` itself have no pane as opener and stay.
    if (!opener) return
    opener.viewer.opened(opener.lastOpened || url)
    void this.chromium.browser.send('Target.closeTarget', { targetId })
  }

  /**
   * Removed before the viewer hears of it, so a window that closed earlier isn't reported again
   * when the browser ends.
   */
  #forget(targetId: string) {
    const pane = this.#panes.get(targetId)
    this.#panes.delete(targetId)
    pane?.viewer.gone()
  }
}
