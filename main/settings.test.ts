/*
 * Checks that a settings file named by the environment is laid over the application's own, value
 * by value, and that folder addresses end in one slash.
 */
import { mkdtemp, rm, writeFile } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { expect, test, vi } from 'vitest'

test("a deployment's own settings replace single values, and may name folders without their last slash", async () => {
  const file = join(await mkdtemp(join(tmpdir(), 'settings-')), 'settings.json')
  const address = 'https://lanxu.example/updates'
  await writeFile(
    file,
    JSON.stringify({ download_exe: address, hotUpdate: { address, key: 'key' }, companion: { address } }),
  )
  vi.stubEnv('LANXU_SETTINGS', file)
  // Imported only now, because the module reads the variable and the file while it loads.
  const { endpoints, settings } = await import('./settings')
  await rm(join(file, '..'), { recursive: true })

  expect(settings.hotUpdate).toEqual({ address: `${address}/`, key: 'key' })
  // Only the address was given, so the digest comes from the application's own settings.
  expect(settings.companion).toEqual({ address: `${address}/`, digest: '' })
  expect(endpoints.production.download_exe).toBe(`${address}/`)
  expect(settings.BuiltInServerPort).toBe(8610)
})
