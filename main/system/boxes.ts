import { BrowserWindow, dialog } from 'electron'
import { answer } from '../channels'

export function registerBoxes() {
  answer('open-messagebox', async (options, page) => {
    const window = BrowserWindow.fromWebContents(page)
    return window ? dialog.showMessageBox(window, { ...options, noLink: true }) : undefined
  })
  answer('open-errorbox', ({ title, message }) => dialog.showErrorBox(title, message))
}
