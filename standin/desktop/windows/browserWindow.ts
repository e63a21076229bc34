/*
 * Holds the state of each window in memory and emits Electron's events from it, while the window's
 * `WebContents` carries changes to the pane on the screen. Calls from the main process change the
 * frame first and then place the pane; what happens on the screen comes back through the callbacks
 * given to `WebContents`. The windows share one register and one focus. Closing goes through a
 * question that listeners or the page may refuse, and ends in `#gone`, which runs its steps once.
 */
import { EventEmitter } from 'node:events'
import { app, openWindows, PreventableEvent } from '../app'
import type { Frame } from '../browser/host'
import { keys } from '../menu/keys'
import { guard } from '../missing'
import { WebContents } from './webContents'

type Options = Electron.BrowserWindowConstructorOptions

const entering: { [S in Frame['state']]?: string } = {
  minimized: 'minimize',
  maximized: 'maximize',
  fullscreen: 'enter-full-screen',
}
const leaving: { [S in Frame['state']]?: string } = {
  minimized: 'restore',
  maximized: 'unmaximize',
  fullscreen: 'leave-full-screen',
}

const all = new Map<number, BrowserWindow>()
let lastId = 0
/**
 * 0 means that no window has the focus, as ids start at 1.
 */
let focusedId = 0

/** Keeps what the main process may ask of a window; the screen follows. */
export class BrowserWindow extends EventEmitter {
  readonly id = ++lastId
  readonly webContents: WebContents
  readonly #frame: Frame
  readonly #options: Options
  /**
   * The state held before the latest change, for `restore` and for leaving full screen.
   */
  #before: Frame['state'] = 'normal'
  /**
   * Set once no listener has prevented `close`, and taken back if the page refuses to go.
   */
  #closing = false
  #destroyed = false

  constructor(options: Options = {}) {
    super()
    const { width = 800, height = 600, minWidth = 0, minHeight = 0, x, y, show = true } = options
    const { fullscreen, kiosk, skipTaskbar, webPreferences } = options
    this.#options = { ...options }
    this.#frame = {
      x,
      y,
      width: Math.max(width, minWidth),
      height: Math.max(height, minHeight),
      state: fullscreen || kiosk ? 'fullscreen' : 'normal',
      visible: show,
      onTaskbar: !skipTaskbar,
    }
    // The frame has to be ready by now, because this constructor emits `web-contents-created` and
    // a listener may start loading at once. The window is registered only afterwards, so
    // `fromWebContents` still gives null to such a listener.
    this.webContents = new WebContents(
      {
        frame: () => this.#frame,
        // Only a window that is not shown yet has to know.
        painted: () => this.#frame.visible || this.emit('ready-to-show'),
        touched: () => this.#takeFocus(),
        // The screen already has this state, so it is recorded and its events emitted without
        // placing the pane again. Reports about a hidden window are ignored.
        stands: (state) => this.#frame.visible && this.#changeState(state),
        pressed: (key) => keys.press(key, this),
        opens(url, options) {
          const window = new BrowserWindow(options)
          void window.loadURL(url)
          return window
        },
        closes: () => this.#closes(),
        stays: () => this.#stays(),
        gone: () => this.#gone(),
      },
      webPreferences,
    )
    all.set(this.id, this)
    openWindows.add(this)
    app.emit('browser-window-created', {}, this)
    if (show) this.#takeFocus()
  }

  static getAllWindows() {
    return [...all.values()]
  }

  static getFocusedWindow() {
    return all.get(focusedId) ?? null
  }

  static fromWebContents(page: WebContents) {
    return BrowserWindow.getAllWindows().find((window) => window.webContents === page) ?? null
  }

  loadURL(url: string) {
    return this.webContents.loadURL(url)
  }

  reload() {
    this.webContents.reload()
  }

  isDestroyed() {
    return this.#destroyed
  }

  close() {
    if (this.#destroyed || this.#closing) return
    this.#closes()
    // The page may still refuse: then `stays` comes back and clears the flag, so that a later
    // `close` asks anew.
    if (this.#closing) this.webContents.close({ waitForBeforeUnload: true })
    else app.quitRefused()
  }

  /**
   * Asks the listeners once for each closing. Whoever calls this reads the answer from `#closing`.
   */
  #closes() {
    if (this.#closing) return
    const event = new PreventableEvent()
    this.emit('close', event)
    this.#closing = !event.defaultPrevented
  }

  /** Asks neither the main process nor the page. */
  destroy() {
    if (this.#destroyed) return
    // Set first, so that `#closes`, which `#gone` calls, returns before it emits `close`.
    this.#closing = true
    this.webContents.close()
    // Doesn't wait for the pane. If there was none, `close` has already led here, and the second
    // call returns at once.
    this.#gone()
  }

  #stays() {
    this.#closing = false
    app.quitRefused()
  }

  #gone() {
    if (this.#destroyed) return
    // Closed by hand: too late to prevent it.
    this.#closes()
    this.#destroyed = true
    all.delete(this.id)
    // The focus is dropped without a `blur` event.
    if (this.isFocused()) focusedId = 0
    this.webContents.end()
    this.emit('closed')
    app.windowClosed(this)
  }

  show() {
    // Must come before `focus`, which does nothing for a hidden window.
    this.#setVisible(true)
    this.focus()
  }

  hide() {
    // Comes first so that listeners hear `blur` before `hide`.
    this.blur()
    this.#setVisible(false)
  }

  isVisible() {
    return this.#frame.visible
  }

  #setVisible(visible: boolean) {
    if (this.#frame.visible === visible) return
    this.#frame.visible = visible
    this.#place()
    this.emit(visible ? 'show' : 'hide')
  }

  focus() {
    if (!this.#frame.visible) return
    this.#takeFocus()
    this.webContents.act((pane) => pane.focus())
  }

  blur() {
    if (!this.isFocused()) return
    focusedId = 0
    this.emit('blur')
    app.emit('browser-window-blur', {}, this)
  }

  isFocused() {
    return focusedId === this.id
  }

  #takeFocus() {
    if (this.isFocused() || !this.#frame.visible) return
    // The former window gives up the focus first: its `blur` comes before the `focus` of this one.
    all.get(focusedId)?.blur()
    focusedId = this.id
    this.emit('focus')
    app.emit('browser-window-focus', {}, this)
  }

  maximize() {
    this.#setState('maximized')
  }

  unmaximize() {
    if (this.isMaximized()) this.#setState('normal')
  }

  isMaximized() {
    return this.#frame.state === 'maximized'
  }

  minimize() {
    this.#setState('minimized')
  }

  restore() {
    if (this.isMinimized()) this.#setState(this.#before)
  }

  isMinimized() {
    return this.#frame.state === 'minimized'
  }

  setFullScreen(full: boolean) {
    // As on macOS, so that no other system hides it.
    const { fullscreen, fullscreenable = fullscreen !== false } = this.#options
    // With `fullscreen: false` and no `fullscreenable`, the default above comes out as false and
    // the window stays as it is; with neither option it is true. Leaving full screen is not held
    // back.
    if (full && !fullscreenable) return
    if (full !== this.isFullScreen()) this.#setState(full ? 'fullscreen' : this.#before)
  }

  isFullScreen() {
    return this.#frame.state === 'fullscreen'
  }

  #setState(state: Frame['state']) {
    if (state === this.#frame.state) return
    this.#changeState(state)
    this.#place()
  }

  #changeState(state: Frame['state']) {
    const old = this.#frame.state
    if (state === old) return
    this.#before = old
    this.#frame.state = state
    // Minimizing counts as a layer over the other states. From maximized to minimized only
    // `minimize` is emitted, and on the way back only `restore`; from maximized to full screen it
    // is `unmaximize`, then `enter-full-screen`.
    if (state !== 'minimized' && leaving[old]) this.emit(leaving[old])
    if (old !== 'minimized' && entering[state]) this.emit(entering[state])
  }

  getBounds() {
    const { x = 0, y = 0, width, height } = this.#frame
    return { x, y, width, height }
  }

  setBounds(bounds: Partial<Electron.Rectangle>) {
    const { minWidth = 0, minHeight = 0 } = this.#options
    const { width, height } = { ...this.#frame, ...bounds }
    // Sides that are not given keep their value. The checked size comes last and so wins over
    // `bounds`: with a `minWidth` of 400, a width of 300 becomes 400.
    Object.assign(this.#frame, bounds, { width: Math.max(width, minWidth), height: Math.max(height, minHeight) })
    this.#place()
    this.emit('resize')
  }

  getContentSize() {
    return [this.#frame.width, this.#frame.height]
  }

  setSkipTaskbar(skip: boolean) {
    this.#frame.onTaskbar = !skip
  }

  /** There is no taskbar entry to show it on. */
  setProgressBar(_share: number) {}

  #place() {
    // Before the first loading there is no pane and this does nothing; the frame is then handed
    // over when the pane is opened.
    this.webContents.act((pane) => pane.place(this.#frame))
  }
}
guard('BrowserWindow', BrowserWindow.prototype)
