import { existsSync } from 'node:fs'
import { join, parse, resolve } from 'node:path'
import { move, remove } from './moving'

const arriving = new Set<ArrivingFile>()

/**
 * A file on its way. Until it is whole it lies beside its place, under a name that no file of the user's bears; what an
 * ended run of the application left there is written over.
 */
export class ArrivingFile {
  readonly part: string

  constructor(readonly path: string) {
    this.part = replaceablePath(`${path}.lanxu-part`)
    arriving.add(this)
  }

  /** It is whole and gets its name, in place of a file that has it. Gives its place. */
  async land(path = this.path, signal?: AbortSignal) {
    await move(this.part, path, signal)
    arriving.delete(this)
    return path
  }

  /**
   * The same for a file of the user's, who may have it open in another program. Until it can be replaced, the new one lies
   * beside it, where the end of the application takes nothing away; there it stays when that lasts.
   */
  async replace() {
    const beside = freePath(this.path)
    await move(this.part, beside)
    const isReplaced = await move(beside, this.path).then(
      () => true,
      () => false,
    )
    arriving.delete(this)
    return isReplaced ? this.path : beside
  }

  /** Nothing of it stays, unless it has landed. */
  async drop() {
    if (!arriving.has(this)) return
    await remove(this.part).finally(() => arriving.delete(this))
  }
}

/** The path itself, or with a number while that name belongs to a file or to one on its way. */
export function freePath(path: string) {
  const { dir, name, ext } = parse(path)
  let free = path
  for (let count = 1; isAwaited(free) || existsSync(free); count++) free = join(dir, `${name} (${count})${ext}`)
  return free
}

/** The same where the file of that very name may be replaced. */
export const replaceablePath = (path: string) => (isAwaited(path) ? freePath(path) : path)

const isAwaited = (path: string) =>
  [...arriving].some((file) => [file.path, file.part].some((name) => placeOf(name) === placeOf(path)))

/** Tells places apart: some systems take "A" and "a" for one name. */
export const placeOf = (path: string) => resolve(path).toLowerCase()
