import { readdir, stat } from 'node:fs/promises'
import { join } from 'node:path'
import { shell } from 'electron'
import { showBox } from './boxes'

/** Shows what a folder holds; what is none isn't opened. */
export async function showFolder(folder: string) {
  const found = await stat(folder).catch(() => undefined)
  if (!found) void showBox({ message: `找不到文件夹“${folder}”` })
  if (!found?.isDirectory()) return
  if (process.platform === 'darwin') {
    // Programs are folders there, and start when they are opened. To show something in them starts nothing.
    const names = await readdir(folder)
    shell.showItemInFolder(join(folder, names.find((name) => !name.startsWith('.')) ?? ''))
  } else await shell.openPath(folder)
}
