import { rename, rm } from 'node:fs/promises'
import { setTimeout } from 'node:timers/promises'
import { longestHold } from './patience'

/** In ms. */
const betweenTries = 100

/**
 * Windows neither moves nor removes a file that some program has open, and lets none take its place. Antivirus programs
 * open every new one, but not for long.
 */
async function whenFree(work: () => Promise<void>, signal?: AbortSignal) {
  for (let waited = 0; ; waited += betweenTries) {
    signal?.throwIfAborted()
    try {
      return await work()
    } catch (error) {
      const isHeld = ['EPERM', 'EACCES', 'EBUSY'].includes((error as NodeJS.ErrnoException).code ?? '')
      if (!isHeld || waited >= longestHold) throw error
    }
    await setTimeout(betweenTries)
  }
}

export const move = (from: string, to: string, signal?: AbortSignal) => whenFree(() => rename(from, to), signal)
export const remove = (file: string) => whenFree(() => rm(file, { force: true }))
export const removeFolder = (folder: string) => rm(folder, { recursive: true, force: true, maxRetries: 10 })
