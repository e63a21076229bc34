import { existsSync } from 'node:fs'
import { cp, mkdir, readdir, rename } from 'node:fs/promises'
import { dirname, join, relative } from 'node:path'

/** What an application can't be without: these are replaced as wholes, all else file by file. */
const core = ['dist', 'package.json']

/** Moves new files to their places and the old ones into `backup`. If one can't be moved, everything goes back. */
export async function replaceApplication(application: string, update: string, backup: string) {
  if (!core.every((name) => existsSync(join(update, name)))) throw new Error('更新包不完整')
  const undo: (() => Promise<void>)[] = []
  async function move(from: string, to: string) {
    await mkdir(dirname(to), { recursive: true })
    await rename(from, to)
    undo.unshift(() => rename(to, from))
  }
  try {
    for (const name of [...core, ...(await filesBeside(update))]) {
      const place = join(application, name)
      if (existsSync(place)) await move(place, join(backup, name))
      await move(join(update, name), place)
    }
  } catch (error) {
    for (const step of undo) await step().catch(console.error)
    throw error
  }
  // The pages that are open go on loading their parts until the next start.
  const parts = join('dist', 'assets')
  if (existsSync(join(backup, parts)))
    await cp(join(backup, parts), join(application, parts), { recursive: true, force: false })
}

async function filesBeside(update: string) {
  const entries = await readdir(update, { recursive: true, withFileTypes: true })
  return entries
    .filter((entry) => entry.isFile())
    .map((entry) => relative(update, join(entry.parentPath, entry.name)))
    .filter((name) => !core.some((part) => name === part || name.startsWith(join(part, '/'))))
}
