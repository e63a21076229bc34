import { app, type BrowserWindow, globalShortcut, Menu, Tray } from 'electron'
import { answer, tell } from '../channels'
import { closeChildWindows } from './childWindows'
import { pageWindow } from './pageWindow'

/** The window that lasts the whole run. Its page's close button hides it to the tray; a real close ends the run. */
export function openMainWindow(address: string) {
  const window = pageWindow('application', address, {
    width: 1700,
    height: 960,
    useContentSize: true,
    minWidth: 1366,
    minHeight: 600,
    frame: false,
    titleBarStyle: process.platform === 'win32' ? 'default' : 'hidden',
    show: false,
    webview: true,
  })
  const page = window.webContents
  window.on('maximize', () => tell(page, 'w-max', true))
  window.on('unmaximize', () => tell(page, 'w-max', false))
  window.on('close', closeChildWindows)
  window.on('closed', () => {
    globalShortcut.unregisterAll()
    app.quit()
  })
  answer('window-hide', () => hide(window))
  answer('window-show', () => show(window))
  return window
}

function hide(window: BrowserWindow) {
  window.hide()
  window.setSkipTaskbar(true)
}

function show(window: BrowserWindow) {
  if (window.isMinimized()) window.restore()
  window.show()
  window.setSkipTaskbar(false)
}

let tray: Tray

/** A click hides and shows the main window; the menu ends the run. */
export function addTray(window: BrowserWindow, icon: string) {
  tray = new Tray(icon)
  tray.setToolTip('岚序筑映')
  tray.setContextMenu(Menu.buildFromTemplate([{ label: '退出', click: () => window.destroy() }]))
  tray.on('click', () => (window.isVisible() && !window.isMinimized() ? hide(window) : show(window)))
}
