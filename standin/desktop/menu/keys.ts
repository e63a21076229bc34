/*
 * Keeps the menu's key combinations in their common spelling, each with the action to run for the
 * window where it was pressed. Setting a menu replaces the whole map and emits 'change', on which
 * each window's conversation sends its page the new list.
 */
import { EventEmitter } from 'node:events'
import type { BrowserWindow } from '../windows/browserWindow'
import { spelling } from './accelerator'

type Action = (window: BrowserWindow) => void

const isMac = process.platform === 'darwin'

/** The key combinations that the application hears in its windows. */
class Keys extends EventEmitter {
  #menu = new Map<string, Action>()

  list() {
    return [...this.#menu.keys()]
  }

  press(key: string, window: BrowserWindow) {
    this.#menu.get(key)?.(window)
  }

  setMenu(actions: [accelerator: string, action: Action][]) {
    // Two accelerators with the same spelling share one entry, and the later one wins.
    this.#menu = new Map(actions.map(([accelerator, action]) => [spelling(accelerator, isMac), action]))
    this.emit('change')
  }
}

/**
 * Each window's conversation adds a listener, so Node's warning about too many listeners is
 * switched off.
 */
export const keys = new Keys().setMaxListeners(0)
