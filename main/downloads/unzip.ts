import { isUtf8 } from 'node:buffer'
import { createWriteStream } from 'node:fs'
import { mkdir, rm } from 'node:fs/promises'
import { dirname, join } from 'node:path'
import { pipeline } from 'node:stream/promises'
import { type Entry, getFileNameLowLevel, openPromise, validateFileName } from 'yauzl'

const kindOfFile = 0o170000
const link = 0o120000

/** Unpacks an archive over a folder. Nothing is written when a name leads out of it; links could do the same. */
export async function unzip(archive: string, folder: string) {
  const zip = await openPromise(archive, { decodeStrings: false, autoClose: false })
  try {
    const entries: Entry[] = []
    for await (const entry of zip.eachEntry()) entries.push(entry)
    for (const [entry, name] of named(entries)) {
      const path = join(folder, name)
      const mode = entry.externalFileAttributes >>> 16
      if ((mode & kindOfFile) === link) throw new Error(`压缩包中含有链接：${name}`)
      if (name.endsWith('/')) {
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

const unicodeFlag = 0x0800
const unicodeField = 0x7075
const tellsEncoding = ({ generalPurposeBitFlag, extraFields }: Entry) =>
  Boolean(generalPurposeBitFlag & unicodeFlag) || extraFields.some(({ id }) => id === unicodeField)

/**
 * The entries with their names. Chinese versions of Windows write these in GBK, others in UTF-8, and neither need say so.
 * A short name may be read as both, but hardly all of an archive.
 */
function named(entries: Entry[]) {
  const isUnicode = entries.every((entry) => tellsEncoding(entry) || isUtf8(entry.fileNameRaw))
  const untold = new TextDecoder(isUnicode ? 'utf-8' : 'gbk')
  return entries.map((entry): [Entry, string] => {
    const { generalPurposeBitFlag, fileNameRaw, extraFields } = entry
    const name = tellsEncoding(entry)
      ? getFileNameLowLevel(generalPurposeBitFlag, fileNameRaw, extraFields, false)
      : untold.decode(fileNameRaw).replaceAll('\\', '/')
    const refusal = validateFileName(name)
    if (refusal) throw new Error(refusal)
    return [entry, name]
  })
}
