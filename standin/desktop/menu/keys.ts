import { EventEmitter } from 'node:events'
import type { BrowserWindow } from '../windows/browserWindow'
import { spelling } from './accelerator'

type Action = (window: BrowserWindow) => void

const isMac = process.platform === 'darwin'

/** The key combinations that the application hears in its windows. */
class Keys extends EventEmitter {
  readonly #shortcuts = new Map<string, Action>()
  #menu = new Map<string, Action>()

  list() {
    return [...new Set([...this.#shortcuts.keys(), ...this.#menu.keys()])]
  }

  press(key: string, window: BrowserWindow) {
    const action = this.#shortcuts.get(key) ?? this.#menu.get(key)
    action?.(window)
  }

  setMenu(actions: [accelerator: string, action: Action][]) {
    this.#menu = new Map(actions.map(([accelerator, action]) => [spelling(accelerator, isMac), action]))
    this.emit('change')
  }

  setShortcut(accelerator: string, action: () => void) {
    this.#shortcuts.set(spelling(accelerator, isMac), action)
    this.emit('change')
  }

  hasShortcut(accelerator: string) {
    return this.#shortcuts.has(spelling(accelerator, isMac))
  }

  clearShortcut(accelerator: string) {
    this.#shortcuts.delete(spelling(accelerator, isMac))
    this.emit('change')
  }

  clearShortcuts() {
    this.#shortcuts.clear()
    this.emit('change')
  }
}

export const keys = new Keys().setMaxListeners(0)
