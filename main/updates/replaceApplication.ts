import { existsSync } from 'node:fs'
import { copyFile, mkdir, readdir, rm } from 'node:fs/promises'
import { dirname, join, relative } from 'node:path'
import { move } from '../downloads/moving'

/** It tells the version: while it is the old one, an update that was cut off is made again. */
const manifest = 'package.json'

/**
 * Moves new files to their places, and copies of the old ones into `backup`. If one can't be moved, everything goes back.
 * Cut off at any moment it leaves an application that starts, since no file is ever missing. The open pages go on
 * loading their parts until the next start: those stay.
 */
export async function replaceApplication(application: string, update: string, backup: string) {
  if (!['dist', manifest].every((name) => existsSync(join(update, name)))) throw new Error('更新包不完整')
  const undo: (() => Promise<void>)[] = []
  async function add(name: string) {
    const place = join(application, name)
    await mkdir(dirname(place), { recursive: true })
    await move(join(update, name), place)
    undo.unshift(() => rm(place))
  }
  async function replace(name: string) {
    const [place, old] = [join(application, name), join(backup, name)]
    await mkdir(dirname(old), { recursive: true })
    await copyFile(place, old)
    await move(join(update, name), place)
    undo.unshift(() => move(old, place))
  }
  const names = await filesIn(update)
  const known = names.filter((name) => name !== manifest && existsSync(join(application, name)))
  const isOld = new Set([...known, manifest])
  try {
    // Old and new ones stand side by side as shortly as can be.
    for (const name of names) if (!isOld.has(name)) await add(name)
    for (const name of isOld) await replace(name)
  } catch (error) {
    for (const step of undo) await step().catch(console.error)
    throw error
  }
}

async function filesIn(folder: string) {
  const entries = await readdir(folder, { recursive: true, withFileTypes: true })
  return entries.filter((entry) => entry.isFile()).map((entry) => relative(folder, join(entry.parentPath, entry.name)))
}
