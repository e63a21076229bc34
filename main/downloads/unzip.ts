import { createWriteStream } from 'node:fs'
import { mkdir, rm } from 'node:fs/promises'
import { dirname, join } from 'node:path'
import { pipeline } from 'node:stream/promises'
import { openPromise } from 'yauzl'

const kindOfFile = 0o170000
const link = 0o120000

/** Unpacks an archive over a folder. Names that lead out of it make the reader fail; links could do the same. */
export async function unzip(archive: string, folder: string) {
  const zip = await openPromise(archive)
  try {
    for await (const entry of zip.eachEntry()) {
      const path = join(folder, entry.fileName)
      const mode = entry.externalFileAttributes >>> 16
      if ((mode & kindOfFile) === link) throw new Error(`压缩包中含有链接：${entry.fileName}`)
      if (entry.fileName.endsWith('/')) {
        await mkdir(path, { recursive: true })
        continue
      }
      await mkdir(dirname(path), { recursive: true })
      // A file in use is replaced, not written into, and the new one gets its own rights.
      await rm(path, { force: true })
      await pipeline(
        await zip.openReadStreamPromise(entry),
        createWriteStream(path, { mode: mode & 0o777 || undefined }),
      )
    }
  } finally {
    zip.close()
  }
}
