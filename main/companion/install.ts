import { existsSync } from 'node:fs'
import { copyFile, mkdir, readdir, rename, rm } from 'node:fs/promises'
import { dirname, join, relative } from 'node:path'
import { inTurn } from '../downloads/inTurn'
import { removeFolder } from '../downloads/moving'
import { unzip } from '../downloads/unzip'

/** Starts the client. Where it lies, the client counts as installed. */
export const launcher = 'vstart.exe'

const running = new Map<string, Promise<void>>()

/** Puts the client of an archive into a folder. Who asks for it meanwhile waits for the same. */
export function install(archive: string, folder: string) {
  const known = running.get(folder)
  if (known) return known
  const installation = inTurn(folder, () => unpackAndMove(archive, folder)).finally(() => running.delete(folder))
  running.set(folder, installation)
  return installation
}

const unpackedIn = (folder: string) => join(folder, '.lanxu-unpacked')
const removeUnpacked = (folder: string) => removeFolder(unpackedIn(folder))

/** Takes away what an installation left there that was cut off. */
export const clearRemains = (folder: string) => inTurn(folder, () => removeUnpacked(folder))

/** Cut off at any moment, it leaves the old client as it was, or one without a launcher. */
async function unpackAndMove(archive: string, folder: string) {
  const unpacked = unpackedIn(folder)
  await removeUnpacked(folder)
  try {
    await unzip(archive, unpacked)
    const newLauncher = join(unpacked, launcher)
    if (!existsSync(newLauncher)) throw new Error(`安装包中没有 ${launcher}`)
    await rm(join(folder, launcher), { force: true })
    for (const entry of await readdir(unpacked, { recursive: true, withFileTypes: true })) {
      const from = join(entry.parentPath, entry.name)
      const to = join(folder, relative(unpacked, from))
      if (entry.isDirectory()) await mkdir(to, { recursive: true })
      else if (from !== newLauncher) await move(from, to)
    }
    await move(newLauncher, join(folder, launcher))
  } finally {
    await removeUnpacked(folder)
  }
}

async function move(from: string, to: string) {
  await mkdir(dirname(to), { recursive: true })
  await rename(from, to).catch(async () => {
    // Users keep large folders on other disks, with a link in their place.
    await rm(to, { force: true })
    await copyFile(from, to)
  })
}
