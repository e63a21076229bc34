import { BrowserWindow, type WebContents } from 'electron'
import { answer } from '../channels'

/** The title bar that every page draws itself acts on the window of the page that asks. */
export function registerWindowControls() {
  answer('IsUseSysTitle', () => false)
  answer('windows-mini', (_, page) => windowOf(page)?.minimize())
  answer('window-close', (_, page) => windowOf(page)?.close())
  answer('window-max', (_, page) => {
    const window = windowOf(page)
    if (!window) return undefined
    const status = !window.isMaximized()
    if (status) window.maximize()
    else window.unmaximize()
    return { status }
  })
}

const windowOf = (page: WebContents) => BrowserWindow.fromWebContents(page)
