import { mkdtempSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { afterAll, beforeAll } from 'vitest'
import { startServices } from './server'

/** Services of their own for the tests of a file, from their start on. */
export function servicesForTests() {
  const folder = mkdtempSync(join(tmpdir(), 'services-'))
  let running: Awaited<ReturnType<typeof startServices>>
  beforeAll(async () => {
    running = await startServices({ port: 0, folder })
  })
  afterAll(async () => {
    await running.close()
    rmSync(folder, { recursive: true })
  })
  return {
    get url() {
      return running.url
    },
    get world() {
      return running.world
    },
  }
}
