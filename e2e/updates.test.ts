/*
 * Runs the built application against a local HTTP server that plays the source of updates, and
 * follows both ways to a new version. The setup packs the built application into a zip under the
 * number 99.0.0 and starts the server. One test takes the installer feed and its package, the
 * other the hot update's configuration and zip. Both write into one temporary folder, which goes
 * away at the end. The server reads `offered` when it is asked, so a test can change what a
 * download gives between two attempts.
 */
import { createHash, createHmac } from 'node:crypto'
import { cp, mkdir, mkdtemp, readdir, readFile, rm, writeFile } from 'node:fs/promises'
import { createServer, type Server } from 'node:http'
import type { AddressInfo } from 'node:net'
import { tmpdir } from 'node:os'
import { join, relative } from 'node:path'
import { fileURLToPath } from 'node:url'
import { afterAll, beforeAll, expect, test, vi } from 'vitest'
import { zip } from '../standin/services/files/zip'
import { press } from './support/press'
import { signIn } from './support/signIn'
import { openWorkbench } from './support/workbench'

const root = fileURLToPath(new URL('..', import.meta.url))
const installer = Buffer.from('the installer of the next version')
const key = 'key'

let folder: string
let server: Server
let origin: string
let archive: Buffer
/** What the feed gives for the installer. */
let offered: Buffer

/** What the publisher makes: the same application, with the next version's number. */
async function nextVersion() {
  // The application has to be built first: without `dist` this rejects, and the setup fails before
  // a test has run.
  const dist = await readdir(join(root, 'dist'), { recursive: true, withFileTypes: true })
  const files = await Promise.all(
    dist
      .filter((entry) => entry.isFile() && !entry.name.endsWith('.map'))
      .map(async ({ parentPath, name }) => {
        const path = join(parentPath, name)
        // Names are relative to the project and use forward slashes on Windows too, as zip entries
        // do: `dist/…` rather than `dist\…`.
        return { name: relative(root, path).replaceAll('\\', '/'), bytes: await readFile(path), mode: 0o644 }
      }),
  )
  const manifest = await readFile(join(root, 'package.json'), 'utf8')
  // The pattern has no global flag, so the first version in the manifest is the one that changes.
  const bytes = Buffer.from(manifest.replace(/"version": "[^"]+"/, '"version": "99.0.0"'))
  return zip([...files, { name: 'package.json', bytes, mode: 0o644 }])
}

beforeAll(async () => {
  folder = await mkdtemp(join(tmpdir(), 'updates-'))
  archive = await nextVersion()
  server = createServer(({ url = '' }, response) => {
    // The checksum is that of `installer`, whatever `offered` holds. A download that differs from
    // it therefore fails the comparison.
    const sha512 = createHash('sha512').update(installer).digest('base64')
    const hash = createHmac('sha256', key).update(archive).digest('hex')
    // The first part that the address contains decides. The answers are functions, so `offered` is
    // read at the time of the request and may still be unset when the server starts. JSON serves
    // for the `.yml` feed because it is valid YAML.
    const answers: [part: string, answer: () => string | Buffer][] = [
      [
        '.yml',
        () => JSON.stringify({ version: '99.0.0', files: [{ url: 'lanxu.deb', sha512, size: installer.length }] }),
      ],
      ['update-config.json', () => JSON.stringify({ version: '99.0.0', name: 'next.zip', hash })],
      ['next.zip', () => archive],
      ['lanxu.deb', () => offered],
    ]
    const body = answers.find(([part]) => url.includes(part))![1]()
    response.setHeader('content-length', Buffer.byteLength(body)).end(body)
  })
  // Port 0 lets the system pick a free one, which is known once the server listens. `origin` can't
  // be put together earlier.
  await new Promise<void>((listening) => server.listen(0, '127.0.0.1', listening))
  origin = `http://127.0.0.1:${(server.address() as AddressInfo).port}/`
})
afterAll(async () => {
  server.close()
  await rm(folder, { recursive: true })
})

// Elsewhere the installer is started by other means, or asks for a password.
test.runIf(process.platform === 'linux' && process.getuid?.() === 0)(
  'a new version is announced, downloaded and handed to the installer',
  async () => {
    const tools = join(folder, 'tools')
    await mkdir(tools)
    // Copies its second argument to `installed`. That the file exists tells that the installer was
    // started, and its content tells with what. It must be executable, and its folder must come
    // first in PATH to be found before the system's own.
    await writeFile(join(tools, 'dpkg'), `#!/bin/sh\ncp "$2" '${folder}/installed'\n`, { mode: 0o755 })
    vi.stubEnv('PATH', `${tools}:${process.env.PATH}`)
    vi.stubEnv('XDG_CACHE_HOME', folder)
    // A copy of equal length, beginning "?????nstaller". The size still agrees with the feed, so
    // the checksum alone can reveal the damage.
    offered = Buffer.from(installer).fill('?', 0, 5)
    const workbench = await openWorkbench({ settings: { download_exe: origin } })
    try {
      const page = await workbench.mainWindow()
      // The greeting may lie above or below the question, and give its place to the news of the update.
      await page.addLocatorHandler(page.getByRole('button', { name: '我知道了' }), (read) =>
        read.dispatchEvent('click'),
      )
      for (const name of ['确定', '立即更新']) await press(page, name)
      const progress = page.getByRole('dialog', { name: '进度' })
      await progress.locator('.is-exception').waitFor()
      // A missing file reads as undefined here: the damaged download never reached `dpkg`.
      expect(await readFile(join(folder, 'installed')).catch(() => undefined)).toBeUndefined()

      // It would start again by itself, and nobody would end it.
      const again = join(folder, 'again')
      // The function runs in the application's main process and sees nothing of this scope, so the
      // path is passed along. The empty file it writes is the sign that a restart was asked for.
      await workbench.application.evaluate(({ app }, path) => {
        app.relaunch = () => process.getBuiltinModule('fs').writeFileSync(path, '')
      }, again)
      // Waiting starts before the click, since the application may close before the later lines
      // are reached.
      const ended = workbench.application.waitForEvent('close')
      offered = installer
      await page.reload()
      await page.getByRole('button', { name: '立即更新' }).click()
      const installed = () => readFile(join(folder, 'installed'), 'utf8').catch(() => '')
      await expect.poll(installed).toBe(installer.toString())
      await ended
      // Reading rejects when no restart was asked for, so this checks more than the empty content.
      expect(await readFile(again, 'utf8')).toBe('')
    } finally {
      await workbench.close()
      vi.unstubAllEnvs()
    }
  },
)

test('a hot update replaces the application, which runs as the next version from its next start', async () => {
  // The update overwrites files, so it gets a copy and leaves the project's own build as it is.
  const application = join(folder, 'application')
  for (const name of ['dist', 'package.json', 'settings.json'])
    await cp(join(root, name), join(application, name), { recursive: true })
  // The same key with which the server computes the hash of the zip.
  const workbench = await openWorkbench({ application, settings: { hotUpdate: { address: origin, key } } })
  try {
    const page = await workbench.mainWindow()
    await signIn(page, '13800000001', '设计师')
    await page.evaluate(() => window.desktop.request('hot-update'))
    await page.getByText('热更新成功').waitFor()
    // The open pages go on, screens that they have not loaded yet included.
    await page.getByRole('button', { name: '下载记录' }).click()
    await page.getByText('完成日期').waitFor()

    await workbench.killAndRestart()
    const next = await workbench.mainWindow()
    // Gives undefined while `desktop` is not there, and the poll asks again.
    const version = () => next.evaluate(() => window.desktop?.endpoints.version)
    await expect.poll(version).toBe('99.0.0')
  } finally {
    await workbench.close()
  }
})
