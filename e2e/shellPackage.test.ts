import { execFile } from 'node:child_process'
import { mkdir, mkdtemp, readdir, readFile, rm, writeFile } from 'node:fs/promises'
import { createRequire } from 'node:module'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { promisify } from 'node:util'
import { expect, test } from 'vitest'
import { installerName } from '../main/installer'
import manifest from '../package.json'
import { openWorkbench } from './support/workbench'

/**
 * Read from the installed package, so that the builder is told the version in use here.
 */
const { version } = createRequire(import.meta.url)('electron/package.json') as { version: string }

/**
 * Packs the built application without the runtime's own files, which play no part here. The tool that writes the Debian
 * package is an outside one: what it would be told becomes the package.
 */
async function pack(folder: string) {
  const runtime = join(folder, 'runtime')
  await mkdir(join(runtime, 'resources'), { recursive: true })
  await writeFile(join(runtime, 'electron'), '', { mode: 0o755 })
  // Remembers the argument before the current one. With `--package out.deb`, `file` becomes
  // `out.deb`, and all arguments are then written into it.
  const note =
    '#!/bin/sh\nfor part; do [ "$before" = --package ] && file=$part; before=$part; done\necho "$@" > "$file"\n'
  await writeFile(join(runtime, 'fpm'), note, { mode: 0o755 })
  const changes = { electronVersion: version, electronDist: runtime, 'directories.output': folder }
  const options = Object.entries(changes).map(([name, value]) => `-c.${name}=${value}`)
  const builder = createRequire(import.meta.url).resolve('electron-builder/cli.js')
  // The runtime folder comes first in `PATH`, so the script above is found under the name `fpm`
  // before any installed tool.
  const env = { ...process.env, USE_SYSTEM_FPM: 'true', PATH: `${runtime}:${process.env.PATH}` }
  await promisify(execFile)(process.execPath, [builder, '--linux', '--publish', 'never', ...options], { env })
  return join(folder, 'linux-unpacked', 'resources')
}

// Elsewhere other packages are made.
test.runIf(process.platform === 'linux')(
  'the packed application lies there as plain files, and starts from them',
  async () => {
    const folder = await mkdtemp(join(tmpdir(), 'package-'))
    const resources = await pack(folder)
    expect(await readdir(resources)).toEqual(expect.arrayContaining(['app', 'app-update.yml', 'nircmd.exe']))
    const installer = await readFile(join(folder, installerName(manifest.version, process)), 'utf8')
    expect(installer).toMatch(/--maintainer .+ --url https:.+\/opt\/岚序筑映/)
    expect(await readFile(join(folder, 'latest-linux.yml'), 'utf8')).toContain(`version: ${manifest.version}`)

    const application = join(resources, 'app')
    // An exact list: a further file slipping into the package fails here.
    expect((await readdir(application)).sort()).toEqual(['dist', 'package.json', 'settings.json'])

    const workbench = await openWorkbench({ application })
    await (await workbench.mainWindow()).waitForFunction(() => document.title === '岚序筑映')
    await workbench.close()
    await rm(folder, { recursive: true })
  },
)
