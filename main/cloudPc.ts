import { accessSync, mkdirSync } from 'node:fs'
import { join } from 'node:path'
import { app, type BrowserWindow } from 'electron'
import type { Settings } from '#contract/settings'
import { answer, tell } from './channels'

/** The same installation also runs on rented cloud PCs, where the workbench signs in by itself. */
type CloudPc = Settings['cloudPc']

const isThere = (path: string) => {
  try {
    accessSync(path)
    return true
  } catch {
    return false
  }
}

/** A cloud PC forgets everything but one drive, so the user data goes there. */
export function keepUserData({ marker, drive }: CloudPc) {
  const folder = join(drive, 'lanxu', 'userData')
  if (!isThere(marker) || !isThere(drive) || app.getPath('userData') === folder) return
  try {
    mkdirSync(folder, { recursive: true })
    app.setPath('userData', folder)
  } catch (error) {
    console.error(error)
  }
}

const tries = 5

/** Tells the main page once whether this is a cloud PC. Its marker may appear some seconds after the start. */
export function watchForCloudPc({ webContents: page }: BrowserWindow, cloudPc: CloudPc) {
  let failed = 0
  let finished = false
  let timer: NodeJS.Timeout | undefined

  function look() {
    const found = isThere(cloudPc.marker)
    if (!found && ++failed < tries) return
    clearInterval(timer)
    finished = true
    if (found) keepUserData(cloudPc)
    tell(page, 'is-yun-login', found)
  }

  page.on('did-finish-load', () => {
    if (finished || timer) return
    look()
    if (!finished) timer = setInterval(look, 1000)
  })
  answer('is-yun-login', () => isThere(cloudPc.marker))
  answer('startup-params', () => (finished ? process.argv.slice(2) : []))
}
