import { readdir, stat } from 'node:fs/promises'
import { join } from 'node:path'
import { shell } from 'electron'

/** Shows what a folder holds; what is none isn't opened. */
export async function showFolder(folder: string) {
  if (!(await stat(folder)).isDirectory()) return
  if (process.platform === 'darwin') {
    // Programs are folders there, and start when they are opened. To show something in them starts nothing.
    const names = await readdir(folder)
    shell.showItemInFolder(join(folder, names.find((name) => !name.startsWith('.')) ?? ''))
  } else await shell.openPath(folder)
}
