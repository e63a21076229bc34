import { execFile } from 'node:child_process'
import { mkdir, mkdtemp, readdir, rm, writeFile } from 'node:fs/promises'
import { createRequire } from 'node:module'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { promisify } from 'node:util'
import { expect, test } from 'vitest'
import { openWorkbench } from './support/workbench'

const { version } = createRequire(import.meta.url)('electron/package.json') as { version: string }

/** Packs the built application without the runtime's own files, which play no part here. */
async function pack(folder: string) {
  const runtime = join(folder, 'runtime')
  await mkdir(join(runtime, 'resources'), { recursive: true })
  await writeFile(join(runtime, 'electron'), '', { mode: 0o755 })
  const changes = { electronVersion: version, electronDist: runtime, 'directories.output': folder }
  const options = Object.entries(changes).map(([name, value]) => `-c.${name}=${value}`)
  const builder = createRequire(import.meta.url).resolve('electron-builder/cli.js')
  await promisify(execFile)(process.execPath, [builder, '--linux', 'dir', '--publish', 'never', ...options])
  return join(folder, 'linux-unpacked', 'resources')
}

test('the packed application lies there as plain files, and starts from them', { timeout: 180_000 }, async () => {
  const folder = await mkdtemp(join(tmpdir(), 'package-'))
  const resources = await pack(folder)
  expect(await readdir(resources)).toEqual(expect.arrayContaining(['app', 'app-update.yml', 'nircmd.exe']))
  const application = join(resources, 'app')
  expect((await readdir(application)).sort()).toEqual(['dist', 'package.json', 'settings.json'])

  const workbench = await openWorkbench({ application })
  await (await workbench.mainWindow()).waitForFunction(() => document.title === '岚序筑映')
  await workbench.close()
  await rm(folder, { recursive: true })
})
