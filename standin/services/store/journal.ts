import {
  closeSync,
  existsSync,
  fstatSync,
  mkdirSync,
  openSync,
  readFileSync,
  renameSync,
  truncateSync,
  writeFileSync,
} from 'node:fs'
import { dirname } from 'node:path'

/** One change of a collection: a record as it is now, the id of a removed one, or the next free id. */
export type Entry = { in: string; put: { id: number } } | { in: string; drop: number } | { in: string; next: number }

/**
 * Every step is a line at the end of one file, written before the answer goes out: one change, or a list of those that
 * only count together. A line that was cut off by a crash is dropped at the next start; nothing before it can suffer.
 */
export class Journal {
  private file = -1
  constructor(private readonly path: string) {
    mkdirSync(dirname(path), { recursive: true })
  }

  /** Gives all entries in their order and opens the file for writing. */
  read(): Entry[] {
    const bytes = existsSync(this.path) ? readFileSync(this.path) : Buffer.alloc(0)
    const end = bytes.lastIndexOf(10) + 1
    if (end < bytes.length) truncateSync(this.path, end)
    this.file = openSync(this.path, 'a')
    const lines = bytes.toString('utf8', 0, end).split('\n')
    lines.pop()
    return lines.flatMap((line) => JSON.parse(line) as Entry | Entry[])
  }

  /** A line for which the disk has no room is taken back whole: the next one would begin in its middle. */
  write(step: Entry | Entry[]) {
    const { size } = fstatSync(this.file)
    try {
      writeFileSync(this.file, `${JSON.stringify(step)}\n`)
    } catch (error) {
      truncateSync(this.path, size)
      throw error
    }
  }

  /** Puts these entries in place of all that was written; the old file counts until the new one is complete. */
  replace(entries: Entry[]) {
    const fresh = `${this.path}.new`
    writeFileSync(fresh, entries.map((entry) => `${JSON.stringify(entry)}\n`).join(''))
    this.close()
    renameSync(fresh, this.path)
    this.file = openSync(this.path, 'a')
  }

  close() {
    if (this.file !== -1) closeSync(this.file)
    this.file = -1
  }
}
