import { existsSync } from 'node:fs'
import { copyFile } from 'node:fs/promises'
import { join, parse, resolve } from 'node:path'
import { fittingPath } from './fileNames'
import { move, remove } from './moving'

const arriving = new Set<ArrivingFile>()
const partEnding = '.lanxu-part'

/**
 * A file on its way. Until it is whole it lies beside its place, under a name that no file of the user's bears; what an
 * ended run of the application left there is written over.
 */
export class ArrivingFile {
  readonly part: string
  /** It has landed as a copy, and itself lies there until another program lets go of it. That long its name is taken. */
  #isLeft = false

  constructor(readonly path: string) {
    // While the browser writes into it, that adds an ending of its own.
    this.part = replaceablePath(fittingPath(path + partEnding, partEnding, 200))
    arriving.add(this)
  }

  /** It is whole and gets its name, in place of a file that has it. Gives its place. */
  async land(path = this.path, signal?: AbortSignal) {
    await this.#moveTo(path, signal)
    if (!this.#isLeft) arriving.delete(this)
    return path
  }

  /**
   * The same for a file of the user's, who may have it open in another program. Until it can be replaced, the new one lies
   * beside it, where the end of the application takes nothing away; there it stays when that lasts.
   */
  async replace() {
    const beside = freePath(this.path)
    await this.#moveTo(beside)
    const isReplaced = await move(beside, this.path).then(
      () => true,
      () => false,
    )
    if (!this.#isLeft) arriving.delete(this)
    return isReplaced ? this.path : beside
  }

  /** A program that doesn't let it be moved for long may still let it be read. */
  async #moveTo(path: string, signal?: AbortSignal) {
    try {
      await move(this.part, path, signal)
    } catch {
      signal?.throwIfAborted()
      const copy = freePath(this.part)
      try {
        await copyFile(this.part, copy)
        await move(copy, path, signal)
      } finally {
        await remove(copy)
      }
      this.#isLeft = true
      void remove(this.part)
        .catch(console.error)
        .finally(() => arriving.delete(this))
    }
  }

  /** Nothing of it stays, unless it has landed. */
  async drop() {
    if (this.#isLeft || !arriving.has(this)) return
    await remove(this.part).finally(() => arriving.delete(this))
  }
}

/** The path itself, or with a number while that name belongs to a file or to one on its way. */
export function freePath(path: string) {
  const { dir, name, ext } = parse(path)
  let free = fittingPath(path)
  for (let count = 1; isAwaited(free) || existsSync(free); count++) {
    const ending = ` (${count})${ext}`
    free = fittingPath(join(dir, name + ending), ending)
  }
  return free
}

/** The same where the file of that very name may be replaced. */
export const replaceablePath = (path: string) => (isAwaited(path) ? freePath(path) : path)

const isAwaited = (path: string) =>
  [...arriving].some((file) => [file.path, file.part].some((name) => placeOf(name) === placeOf(path)))

/** Tells places apart: some systems take "A" and "a" for one name. */
export const placeOf = (path: string) => resolve(path).toLowerCase()
