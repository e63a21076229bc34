import { dirname, join } from 'node:path'
import { app, type BrowserWindow, Menu, screen, Tray } from 'electron'
import { answer, tell } from '../channels'
import { icon, pageWindow } from './pageWindow'

/** The window that lasts the whole run. Its page's close button hides it to the tray; a real close ends the run. */
export function openMainWindow(address: string) {
  // On a small or magnified screen the page's own buttons would else lie beside it.
  const room = screen.getPrimaryDisplay().workAreaSize
  const window = pageWindow('application', address, {
    width: Math.min(1700, room.width),
    height: Math.min(960, room.height),
    useContentSize: true,
    minWidth: Math.min(1366, room.width),
    minHeight: Math.min(600, room.height),
    frame: false,
    titleBarStyle: process.platform === 'win32' ? 'default' : 'hidden',
    show: false,
    webview: true,
    // Messages arrive while it is hidden, too.
    awake: true,
  })
  const page = window.webContents
  window.on('maximize', () => tell(page, 'w-max', true))
  window.on('unmaximize', () => tell(page, 'w-max', false))
  // A page that would rather stay could stop a mere `quit`, and the program go on without the workbench.
  window.on('closed', () => app.exit())
  // macOS: a click on the Dock.
  app.on('activate', () => show(window))
  answer('window-hide', () => hide(window))
  answer('window-show', () => show(window))
  return window
}

function hide(window: BrowserWindow) {
  window.hide()
  window.setSkipTaskbar(true)
}

export function show(window: BrowserWindow) {
  if (window.isMinimized()) window.restore()
  window.show()
  window.setSkipTaskbar(false)
}

let tray: Tray

/** A click hides and shows the main window; the menu ends the run. */
export function addTray(window: BrowserWindow) {
  // macOS draws it as large as it is, and takes `tray@2x.png` on fine screens.
  tray = new Tray(process.platform === 'darwin' ? join(dirname(icon), 'tray.png') : icon)
  tray.setToolTip('岚序筑映')
  const menu = Menu.buildFromTemplate([{ label: '退出', click: () => window.destroy() }])
  // There, a menu of the icon's own would open at every click.
  if (process.platform === 'darwin') tray.on('right-click', () => tray.popUpContextMenu(menu))
  else tray.setContextMenu(menu)
  tray.on('click', () => (window.isVisible() && !window.isMinimized() ? hide(window) : show(window)))
}
