import { BrowserWindow, shell } from 'electron'
import { answer } from '../channels'

export const registerFiles = () =>
  answer('open-file', ({ filePath }) => {
    console.log(`open-file: ${filePath}`)
    shell.showItemInFolder(filePath)
    BrowserWindow.getFocusedWindow()?.focus()
  })
