import { mkdir, readdir, readFile, stat, writeFile } from 'node:fs/promises'
import { join } from 'node:path'
import { removeFolder } from './moving'

export const chunkFile = (folder: string, index: number) => join(folder, `chunk_${index}`)

export async function sizeOf(file: string) {
  try {
    return (await stat(file)).size
  } catch (error) {
    if ((error as NodeJS.ErrnoException).code === 'ENOENT') return undefined
    throw error
  }
}

/** How many bytes of the file are there already. */
export async function sizeOfChunks(folder: string) {
  const chunks = (await readdir(folder)).filter((name) => /^chunk_\d+$/.test(name))
  const sizes = await Promise.all(chunks.map((name) => sizeOf(join(folder, name))))
  return sizes.reduce<number>((sum, size = 0) => sum + size, 0)
}

/** What an earlier run left is of use only if it provably belongs to the very same file, cut in the same way. */
export async function keepChunksOf(
  source: { url: string; chunkSize: number; size: number; etag?: string },
  folder: string,
) {
  const mark = join(folder, 'source.json')
  const wanted = JSON.stringify(source)
  if (source.etag && (await readFile(mark, 'utf8').catch(() => undefined)) === wanted) return
  await removeFolder(folder)
  await mkdir(folder)
  await writeFile(mark, wanted)
}
