import { EventEmitter } from 'node:events'
import { readFileSync } from 'node:fs'
import { app } from '../app'
import { display } from '../browser/host'
import type { Menu } from '../menu/menu'
import { guard } from '../missing'
import type { BrowserWindow } from '../windows/browserWindow'

const trays = new Set<Tray>()

/** The system's tray is out of reach: its icon and menu stand in for a window for as long as that is hidden. */
export class Tray extends EventEmitter {
  #tip = ''
  #menu: Menu | null = null
  /** What a click has opened. */
  #open: Menu | undefined
  readonly #icon: string

  constructor(icon: string) {
    super()
    this.#icon = icon
    trays.add(this)
  }

  setToolTip(tip: string) {
    this.#tip = tip
  }

  setContextMenu(menu: Menu | null) {
    this.#menu = menu
  }

  popUpContextMenu(menu = this.#menu ?? undefined) {
    this.#open = menu
  }

  /** Gives the menu that opens. */
  press(button: 'left' | 'right'): Menu | undefined {
    this.#open = undefined
    // On macOS the icon's own menu belongs to both buttons.
    if (button === 'right' || process.platform === 'darwin') this.popUpContextMenu()
    if (button === 'left') this.emit('click', {}, {}, {})
    else if (process.platform !== 'linux') this.emit('right-click', {}, {})
    return this.#open
  }

  isDestroyed() {
    return !trays.has(this)
  }

  destroy() {
    trays.delete(this)
  }

  /** Until the window is shown again. */
  async standInFor(window: BrowserWindow) {
    while (!window.isVisible() && !this.isDestroyed()) {
      const items = this.press('right')?.items ?? []
      const icon = `data:image/png;base64,${readFileSync(this.#icon, 'base64')}`
      const options = { icon, tip: this.#tip, items: items.map(({ label }) => label) }
      const drawing = window.webContents.conversation.draw('tray', options)
      window.once('show', drawing.erase)
      const used = await drawing.result
      if (!used) return
      if (used.item === undefined) this.press('left')
      else items[used.item]?.click({}, window)
    }
  }
}
guard('Tray', Tray.prototype)

app.on('browser-window-created', (_event, window: BrowserWindow) => {
  window.on('hide', () => {
    const [tray] = trays
    if (display.host?.isWatched) void tray?.standInFor(window)
  })
})
