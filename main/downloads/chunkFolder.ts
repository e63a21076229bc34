import { mkdir, readFile, rm, stat, writeFile } from 'node:fs/promises'
import { join } from 'node:path'

export const chunkFile = (folder: string, index: number) => join(folder, `chunk_${index}`)

export async function sizeOf(file: string) {
  try {
    return (await stat(file)).size
  } catch (error) {
    if ((error as NodeJS.ErrnoException).code === 'ENOENT') return undefined
    throw error
  }
}

/** What an earlier run left is of use only if it provably belongs to the very same file, cut in the same way. */
export async function keepChunksOf(
  source: { url: string; chunkSize: number; size: number; etag?: string },
  folder: string,
) {
  const mark = join(folder, 'source.json')
  const wanted = JSON.stringify(source)
  if (source.etag && (await readFile(mark, 'utf8').catch(() => undefined)) === wanted) return
  await rm(folder, { recursive: true })
  await mkdir(folder)
  await writeFile(mark, wanted)
}
