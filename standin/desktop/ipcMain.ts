/*
 * Brings pages' messages to the application's code. Plain sends and synchronous asks become events
 * on ipcMain, while an invoke goes to the one handler registered for its channel; answers return
 * over the link the message came by. The handlers, the count of open boxes and the queue of held
 * messages are shared by all windows, so one open box holds back every page.
 */
import { EventEmitter } from 'node:events'
import { guard } from './missing'
import type { PageLink } from './pages/pageLink'
import type { FromPage } from './wire'

type Handler = (event: object, ...args: unknown[]) => unknown

const handlers = new Map<string, Handler>()

class IpcMain extends EventEmitter {
  handle(channel: string, handler: Handler) {
    if (handlers.has(channel)) throw new Error(`Attempted to register a second handler for '${channel}'`)
    handlers.set(channel, handler)
  }

  handleOnce(channel: string, handler: Handler) {
    this.handle(channel, (event, ...args) => {
      // Removed before the handler runs, so a second invoke that arrives while the first is still
      // working already finds no handler.
      this.removeHandler(channel)
      return handler(event, ...args)
    })
  }

  removeHandler(channel: string) {
    handlers.delete(channel)
  }
}
guard('ipcMain', IpcMain.prototype)

export const ipcMain = new IpcMain()

let boxes = 0
const waiting: (() => void)[] = []

/** As on macOS, where a message box that belongs to no window has all pages wait for it. */
export function standStillFor(box: Promise<unknown>) {
  boxes++
  void box.then(() => {
    // The queue is emptied before anything in it runs. If a held message opens a new box, those
    // after it go through deliver again and queue up anew in the same order.
    if (!--boxes) waiting.splice(0).forEach((hear) => hear())
  })
}

/** Hands a page's message to the main process. */
export function deliver(message: Extract<FromPage, { channel: string }>, sender: object, link: PageLink) {
  if (boxes) {
    waiting.push(() => deliver(message, sender, link))
    return
  }
  const { channel, args } = message
  const event = {
    sender,
    // A page that asks before its own scripts run may not count as arrived.
    senderFrame: { url: message.kind === 'ask' ? '' : link.url, parent: null, origin: new URL(link.url).origin },
    frameId: 1,
    processId: process.pid,
    reply: (channel: string, ...args: unknown[]) => link.tell({ kind: 'message', channel, args }),
  }
  if (message.kind === 'invoke') void invoke(message.id, channel, event, args, link)
  else if (message.kind === 'send') ipcMain.emit(channel, event, ...args)
  else {
    // Assigning event.returnValue is what sends the answer. The asking page is blocked until then,
    // so a listener that never assigns it keeps the page standing still; with no listener at all,
    // undefined is answered below.
    const question = Object.defineProperty(event, 'returnValue', {
      set(value: unknown) {
        link.answer(message.number, value)
      },
    })
    if (!ipcMain.emit(channel, question, ...args)) link.answer(message.number, undefined)
  }
}

async function invoke(id: number, channel: string, event: object, args: unknown[], link: PageLink) {
  try {
    const handler = handlers.get(channel)
    if (!handler) throw new Error(`No handler registered for '${channel}'`)
    // Awaited inside the try so that a rejected promise is reported like a direct throw. Only text
    // crosses: a missing handler for 'x' reaches the page as "Error invoking remote method 'x':
    // Error: No handler registered for 'x'".
    link.tell({ kind: 'answer', id, value: await handler(event, ...args) })
  } catch (error) {
    link.tell({ kind: 'answer', id, failure: `Error invoking remote method '${channel}': ${String(error)}` })
  }
}
