/*
 * Shows a notification by having a window's page draw it, and turns the drawing's result into a
 * `click` or `close` event.
 */
import { EventEmitter } from 'node:events'
import { guard } from '../missing'
import { BrowserWindow } from '../windows/browserWindow'

/** Drawn in the corner of a page. */
export class Notification extends EventEmitter {
  readonly title: string
  readonly body: string

  constructor({ title = '', body = '' }: Electron.NotificationConstructorOptions = {}) {
    super()
    this.title = title
    this.body = body
  }

  static isSupported() {
    return true
  }

  show() {
    // With no window in focus, the one created last takes it; with no window at all, `show` is
    // still emitted but nothing follows.
    const window = BrowserWindow.getFocusedWindow() ?? BrowserWindow.getAllWindows().at(-1)
    this.emit('show', {})
    void window?.webContents.conversation
      .draw('notice', { title: this.title, body: this.body })
      .result.then((clicked) => this.emit(clicked ? 'click' : 'close', {}))
  }
}
guard('Notification', Notification.prototype)
