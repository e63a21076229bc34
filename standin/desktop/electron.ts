/** What `import 'electron'` gives in the main process. */
export { app } from './app'
export { ipcMain } from './ipcMain'
export { globalShortcut } from './menu/globalShortcut'
export { Menu, MenuItem } from './menu/menu'
export { protocol } from './pages/protocol'
export { BrowserWindow } from './windows/browserWindow'
export { webContents } from './windows/webContents'
