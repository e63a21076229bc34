/*
 * Opens a window on request and keeps it in a map under the address asked for, so a second request
 * for that address only focuses the first window. Closing removes the entry, after which the
 * address opens anew. A payment window is also polled until it reaches its final address.
 */
import type { BrowserWindow } from 'electron'
import type { CheckedRequest } from '#contract/channels'
import { answer, tell } from '../channels'
import { screenPage } from './pages'
import { pageWindow, showOnceReady } from './pageWindow'

/** Frameless windows for a form or a payment: one for each requested address. */
const windows = new Map<string, BrowserWindow>()

export const registerFormWindows = () =>
  answer('open-win', (request) => {
    const open = windows.get(request.url)
    if (open) open.focus()
    else openFormWindow(request)
  })

function openFormWindow({ url, sendData, IsPay, PayUrl, ...options }: CheckedRequest<'open-win'>) {
  const window = pageWindow(IsPay ? 'payment' : 'application', screenPage(url), {
    frame: false,
    useContentSize: true,
    ...options,
  })
  const page = window.webContents
  windows.set(url, window)

  void showOnceReady(window)
  // Sent earlier, the data could arrive before the page listens. Later loads, such as a payment
  // provider's site, don't get it.
  page.once('did-finish-load', () => tell(page, 'send-data', sendData))
  window.on('maximize', () => tell(page, 'w-max', true))
  window.on('unmaximize', () => tell(page, 'w-max', false))
  window.on('closed', () => windows.delete(url))
  if (IsPay && PayUrl) closeOnceAt(PayUrl, window)
}

/** The provider's site ends on an address that the asking page knows. */
function closeOnceAt(part: string, window: BrowserWindow) {
  const watch = setInterval(() => {
    if (window.webContents.getURL().includes(part)) window.close()
  }, 1200)
  // A timer left running would ask a destroyed window for its address, which throws.
  window.on('closed', () => clearInterval(watch))
}
