import { BrowserWindow, dialog, type MessageBoxOptions } from 'electron'
import { answer } from '../channels'

export function registerBoxes() {
  answer('open-messagebox', async (options, page) => {
    const window = BrowserWindow.fromWebContents(page)
    return window ? dialog.showMessageBox(window, { ...options, noLink: true }) : undefined
  })
  answer('open-errorbox', ({ title, message }) => dialog.showErrorBox(title, message))
}

/** Tells something that no page has asked for. On macOS all pages wait for a box that belongs to no window. */
export function showBox(options: MessageBoxOptions) {
  const box = { buttons: ['确定'], noLink: true, ...options }
  const window = BrowserWindow.getFocusedWindow() ?? BrowserWindow.getAllWindows().find((one) => one.isVisible())
  return window ? dialog.showMessageBox(window, box) : dialog.showMessageBox(box)
}
