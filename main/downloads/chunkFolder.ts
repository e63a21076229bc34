import { createReadStream, createWriteStream } from 'node:fs'
import { mkdir, readFile, rename, rm, stat, writeFile } from 'node:fs/promises'
import { join } from 'node:path'
import { pipeline } from 'node:stream/promises'
import { unfinished } from './remoteFile'

/** Each range of a download lies in a file of its own, in one folder, until all are there and are joined. */
export const chunkFile = (folder: string, index: number) => join(folder, `chunk_${index}`)

export async function sizeOf(file: string) {
  try {
    return (await stat(file)).size
  } catch (error) {
    if ((error as NodeJS.ErrnoException).code === 'ENOENT') return undefined
    throw error
  }
}

/** What an earlier run left is of use only if it belongs to the very same file, cut in the same way. */
export async function keepChunksOf(source: object, folder: string) {
  const mark = join(folder, 'source.json')
  const wanted = JSON.stringify(source)
  if ((await readFile(mark, 'utf8').catch(() => undefined)) === wanted) return
  await rm(folder, { recursive: true })
  await mkdir(folder)
  await writeFile(mark, wanted)
}

/** Joins the first `count` chunks; the file gets its name when all of it is there. */
export async function joinChunks(folder: string, count: number, size: number, file: string) {
  const whole = unfinished(file)
  try {
    await pipeline(contents(folder, count), createWriteStream(whole))
    if ((await sizeOf(whole)) !== size) throw new Error('文件大小不符')
    await rename(whole, file)
  } catch (error) {
    await rm(whole, { force: true })
    throw error
  }
}

async function* contents(folder: string, count: number) {
  for (let index = 0; index < count; index++) {
    yield* createReadStream(chunkFile(folder, index), { highWaterMark: 1024 * 1024 })
    console.log(`切片 ${index} 合并完成`)
  }
}
