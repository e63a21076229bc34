/*
 * Answers three requests from pages: pointing at a file in the system's file manager, showing a
 * folder, and letting the user pick a picture, whose bytes go back with its path.
 */
import { readFile } from 'node:fs/promises'
import { join, sep } from 'node:path'
import { BrowserWindow, dialog, shell } from 'electron'
import { answer } from '../channels'
import { showFolder } from './showFolder'

export function registerFiles() {
  answer('open-file', ({ filePath }) => {
    console.log(`open-file: ${filePath}`)
    shell.showItemInFolder(filePath)
    BrowserWindow.getFocusedWindow()?.focus()
  })

  answer('open-folder', ({ folder }) => showFolder(folder))

  answer('pick-shot', async ({ companionPath }, page) => {
    // Without a companion path the dialog starts below the root, as in `/VT/Shot`.
    const { filePaths } = await dialog.showOpenDialog(BrowserWindow.fromWebContents(page)!, {
      title: '上传图片',
      defaultPath: join(companionPath || sep, 'VT', 'Shot'),
      properties: ['openFile'],
      filters: [{ name: 'Images', extensions: ['jpg', 'jpeg', 'jfif', 'png', 'gif'] }],
    })
    // A cancelled dialog gives no paths, so the page gets an empty array.
    return Promise.all(filePaths.map(async (path) => ({ path, content: await readFile(path) })))
  })
}
