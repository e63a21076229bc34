import { spawn } from 'node:child_process'
import { once } from 'node:events'
import { existsSync } from 'node:fs'
import { join } from 'node:path'
import { BrowserWindow, dialog, shell } from 'electron'
import { attachmentPlace, type CompanionVersion } from '#contract/companion'
import { answer, tell } from '../channels'
import { fittingPath, isPlainName } from '../downloads/fileNames'
import { nameSavingPlaces } from '../downloads/places'
import { findSaved } from '../downloads/savedFile'
import { settings } from '../settings'
import { showFolder } from '../system/showFolder'
import { isCleared, keepFolder, readFolders, refusal } from './folders'
import { isGenuine } from './genuine'
import { clearRemains, install, launcher } from './install'

const known = [{ version: '1.1', label: '新版本', filename: 'companion_2.zip' }]
const cloudFolder = 'HUIJING'

/** The companion 3D client: its versions, their install folders, their launcher and the attachments fetched for them. */
export function registerCompanion() {
  nameSavingPlaces(() =>
    versions()
      .filter(({ path }) => path)
      .flatMap(({ path, filename, downUrl }) => [
        { folder: path, only: { name: filename, url: downUrl } },
        { folder: join(path, attachmentPlace) },
      ]),
  )
  answer('companion-versions', versions)
  answer('start-companion', ({ version, openId }) => start(find(version), openId))
  answer('choose-companion-folder', async ({ version }, page) => {
    const window = BrowserWindow.fromWebContents(page)
    if (!window) return undefined
    const { filePaths } = await dialog.showOpenDialog(window, { properties: ['openDirectory', 'createDirectory'] })
    const [folder] = filePaths
    const reason = folder && refusal(folder, version)
    if (folder && !reason) await setFolder(version, folder)
    return reason
  })
  answer('open-companion-folder', ({ version }) => showFolder(found(version).path))
  answer('use-cloud-companion', async ({ version }) => {
    const { marker, drive } = settings.cloudPc
    if (existsSync(marker) && existsSync(drive)) await setFolder(version, join(drive, cloudFolder))
  })
  answer('unpack-companion', async ({ version }) => {
    const { path, filename } = found(version)
    const archive = join(path, filename)
    if (!(await isGenuine(archive, settings.companion))) throw new Error('安装包校验失败')
    await install(archive, path).finally(tellPages)
  })
  answer('has-attachment', (asked) => Boolean(attachment(asked)))
  answer('open-attachment', (asked) => {
    const file = attachment(asked)
    if (file) shell.showItemInFolder(file)
    return Boolean(file)
  })
}

/** Only for the one application that runs: another may be installing. */
export function clearInstallFolders() {
  for (const { path } of versions()) if (path) clearRemains(path).catch(console.error)
}

function versions(): CompanionVersion[] {
  const folders = readFolders()
  return known.map((one) => {
    const chosen = folders[one.version] ?? ''
    const installed = chosen !== '' && existsSync(join(chosen, launcher))
    // Earlier versions let the user choose a folder that doesn't last.
    const path = installed || !isCleared(chosen) ? chosen : ''
    const downUrl = new URL(one.filename, settings.companion.address).href
    return { ...one, downUrl, path, installed }
  })
}

const find = (version: string | null | undefined) => versions().find((one) => one.version === version)

function found(version: string) {
  const one = find(version)
  if (!one?.path) throw new Error('请设置绘境软件保存路径')
  return one
}

async function setFolder(version: string, folder: string) {
  await keepFolder(version, folder)
  tellPages()
}

const tellPages = () =>
  BrowserWindow.getAllWindows().forEach(({ webContents }) => tell(webContents, 'companion-changed', versions()))

/** Whether it runs now. It outlives the workbench. */
async function start(client: CompanionVersion | undefined, openId: string) {
  if (!client?.installed) return false
  try {
    const launched = spawn(join(client.path, launcher), [openId], { cwd: client.path, detached: true, stdio: 'ignore' })
    await once(launched, 'spawn')
    launched.unref()
    return true
  } catch (error) {
    console.error(error)
    return false
  }
}

/** The place of a downloaded attachment, if it is there. */
function attachment({ version, name: address, size }: { version: string; name: string; size?: unknown }) {
  const name = address.split(/[/\\]/).findLast((piece) => piece) ?? ''
  const path = find(version)?.path
  return path && isPlainName(name) ? findSaved(fittingPath(join(path, attachmentPlace, name)), size)?.path : undefined
}
