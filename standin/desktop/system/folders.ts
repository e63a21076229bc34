import { spawnSync } from 'node:child_process'
import { homedir, tmpdir } from 'node:os'
import { join } from 'node:path'

const home = homedir()

/** Where programs keep their data. */
export function dataFolder() {
  if (process.platform === 'win32') return process.env.APPDATA ?? join(home, 'AppData', 'Roaming')
  if (process.platform === 'darwin') return join(home, 'Library', 'Application Support')
  return process.env.XDG_CONFIG_HOME ?? join(home, '.config')
}

const userFolders: Record<string, string> = {
  desktop: 'Desktop',
  documents: 'Documents',
  downloads: 'Downloads',
  music: 'Music',
  pictures: 'Pictures',
  videos: 'Videos',
}

/** A folder by the name that `app.getPath` knows; undefined for the ones that belong to the application. */
export function systemFolder(name: string) {
  if (name === 'home') return home
  if (name === 'temp') return tmpdir()
  if (name === 'exe') return process.argv[0]
  const folder = userFolders[name]
  return folder && (process.platform === 'linux' ? translated(name, folder) : join(home, folder))
}

/** Linux names these folders in the user's language. */
function translated(name: string, folder: string) {
  const { stdout } = spawnSync('xdg-user-dir', [name === 'downloads' ? 'DOWNLOAD' : name.toUpperCase()], {
    encoding: 'utf8',
  })
  const path = stdout?.trim()
  return path && path !== home ? path : join(home, folder)
}
