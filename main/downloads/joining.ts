import { existsSync } from 'node:fs'
import { open, rename } from 'node:fs/promises'
import { ArrivingFile, freePath } from './arrivingFile'
import { usualChunk } from './downloadTask'

/** Puts chunks together, in the order they are added, while later ones still arrive. */
export async function startJoining(file: string) {
  const whole = new ArrivingFile(file)
  const output = await open(whole.part, 'w').catch(async (error: unknown) => {
    await whole.drop()
    throw error
  })
  // A chunk in one go: small steps cost twice the work.
  const buffer = Buffer.allocUnsafe(usualChunk)
  let joined = Promise.resolve()
  let count = 0
  let size = 0

  async function append(chunk: string) {
    const input = await open(chunk)
    try {
      for (;;) {
        const { bytesRead } = await input.read(buffer)
        if (!bytesRead) break
        size += bytesRead
        // On a full disk a write may only fall short: that shows in the size of the whole.
        await output.write(buffer, 0, bytesRead)
      }
    } finally {
      await input.close()
    }
    console.log(`切片 ${count++} 合并完成`)
  }

  return {
    add: (chunk: string) => {
      joined = joined.then(() => append(chunk))
      // It is told by finish().
      joined.catch(() => undefined)
    },
    /** Gives the file its name, if it is all there, and tells its place. */
    async finish(signal: AbortSignal) {
      await joined
      if ((await output.stat()).size !== size) throw new Error('文件大小不符')
      await output.close()
      // Another file of that name stays, under a name beside it. One that is open in another program can't be moved.
      if (existsSync(file)) await rename(file, freePath(file)).catch(console.error)
      return whole.land(existsSync(file) ? freePath(file) : file, signal)
    },
    /** Leaves nothing behind, whatever became of it. */
    async end() {
      await output.close()
      await whole.drop()
    },
  }
}
