/*
 * Drives the full update through its channels, with a real `DebUpdater` that loads a feed and an
 * installer from a local server. The replaced `channels` module keeps the handlers in a map and
 * gathers the messages in a list. A test asks by channel name, then waits until the list of states
 * is the expected one. What the server hands out is set through `newest`.
 */
import { createHash } from 'node:crypto'
import { mkdtemp, readFile, rm, writeFile } from 'node:fs/promises'
import { createServer, type Server } from 'node:http'
import { createRequire } from 'node:module'
import type { AddressInfo } from 'node:net'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import * as electron from 'electron'
import { DebUpdater } from 'electron-updater'
import { ElectronAppAdapter } from 'electron-updater/out/ElectronAppAdapter'
import { afterAll, afterEach, beforeAll, beforeEach, expect, it, vi } from 'vitest'
import type { UpdateMessage } from '#contract/system'
import { answerFullUpdates } from './fullUpdate'

type Ask = (payload?: unknown, page?: unknown) => unknown
const channels = vi.hoisted(() => new Map<string, Ask>())
const told = vi.hoisted(() => [] as UpdateMessage[])
vi.mock('../channels', () => ({
  answer: (channel: string, ask: Ask) => channels.set(channel, ask),
  tell: (_page: unknown, _channel: string, message: UpdateMessage) => told.push(message),
}))

const installer = Buffer.from('the installer of 99.0.0')
/**
 * The feed's digest is taken from `installer`, not from `sent`, so sending other bytes makes the
 * checksum fail.
 */
const newest = { version: '99.0.0', sent: installer }
let server: Server
let folder: string
let updater: DebUpdater

/**
 * The empty object serves as the page. Without one, no message would be told.
 */
const ask = (channel: string) => channels.get(channel)!(undefined, {})
/**
 * Progress (3) is told a varying number of times, so it is left out of the comparison.
 */
const states = () => told.map(({ state }) => state).filter((state) => state !== 3)
/**
 * Compares the whole course since the updater was started, so expectations grow: `0, 1`, then `0,
 * 1, 4`.
 */
const becomes = (...expected: number[]) => vi.waitFor(() => expect(states()).toEqual(expected))

function startUpdater(address = `http://127.0.0.1:${(server.address() as AddressInfo).port}/`) {
  // Emptied in place, since the replaced `tell` pushes to this same array.
  told.length = 0
  updater = new DebUpdater()
  updater.updateConfigPath = join(folder, 'app-update.yml')
  updater.setFeedURL({ provider: 'generic', url: address })
  // An updater in an application that isn't packaged skips the check unless this is set.
  updater.forceDevUpdateConfig = true
  answerFullUpdates(updater, address)
}

beforeAll(async () => {
  // The updater requires the shell by itself.
  const require = createRequire(import.meta.url)
  const id = require.resolve('electron')
  // A `require('electron')` now gets the same module object that the spies below change.
  require.cache[id] = { id, filename: id, loaded: true, exports: electron } as unknown as NodeJS.Module
  vi.spyOn(electron.app, 'getVersion').mockReturnValue('2.4.6')
  vi.spyOn(electron.app, 'whenReady').mockResolvedValue()
  vi.spyOn(console, 'log').mockReturnValue()
  server = createServer(({ url = '' }, response) => {
    // Connections that stay open would hold up the closing of the server.
    response.shouldKeepAlive = false
    const sha512 = createHash('sha512').update(installer).digest('base64')
    // JSON is valid YAML too, so the updater can read this as its feed.
    const feed = { version: newest.version, files: [{ url: 'lanxu.deb', sha512, size: installer.length }] }
    response.end(url.includes('.yml') ? JSON.stringify(feed) : newest.sent)
  })
  await new Promise<void>((listening) => server.listen(0, '127.0.0.1', listening))
})
afterAll(() => void server.close())

beforeEach(async () => {
  folder = await mkdtemp(join(tmpdir(), 'update-'))
  electron.app.setPath('userData', folder)
  // Together with the cache name in the file below, this puts downloads into `lanxu/pending` in
  // the test's own folder.
  vi.spyOn(ElectronAppAdapter.prototype, 'baseCachePath', 'get').mockReturnValue(folder)
  await writeFile(join(folder, 'app-update.yml'), 'updaterCacheDirName: lanxu')
  Object.assign(newest, { version: '99.0.0', sent: installer })
  startUpdater()
})
afterEach(() => rm(folder, { recursive: true }))

it('goes from the question to the installer that is started', async () => {
  ask('check-update')
  await becomes(0, 1)
  ask('download-update')
  await becomes(0, 1, 4)
  expect(told.find(({ state }) => state === 3)?.msg).toMatchObject({ percent: 100 })

  // Replaced so that no package is really installed on the machine.
  const start = vi.spyOn(updater as unknown as { doInstall: () => boolean }, 'doInstall').mockReturnValue(false)
  ask('confirm-update')
  expect(start).toHaveBeenCalledOnce()
  expect(await readFile(join(folder, 'lanxu/pending/lanxu.deb'))).toEqual(installer)
})

it('says so when there is nothing newer, or no feed', async () => {
  newest.version = '0.0.1'
  ask('check-update')
  await becomes(0, 2)
  // This can't be read as a version, so the check begins (0) and then fails (-1).
  newest.version = 'none'
  ask('check-update')
  await becomes(0, 2, 0, -1)
  expect(told.at(-1)?.msg).toBe('错误信息请看主进程控制台')
})

it('asks no address that others on the way could answer for', async () => {
  startUpdater('http://updates.example/')
  const asked = vi.spyOn(updater, 'checkForUpdates')
  ask('check-update')
  // No 0 comes first: the refusal happens before the updater begins to check.
  await becomes(-1)
  expect(asked).not.toHaveBeenCalled()
})

it('throws a damaged installer away, of this try or of an earlier one, and fetches it anew', async () => {
  newest.sent = Buffer.from('damaged')
  ask('check-update')
  await becomes(0, 1)
  ask('download-update')
  await becomes(0, 1, -1)
  expect(told.at(-1)?.msg).toBe('sha512校验失败')

  newest.sent = installer
  // The updater still knows the update it found, so no second check is needed.
  ask('download-update')
  await becomes(0, 1, -1, 4)
  const file = join(folder, 'lanxu/pending/lanxu.deb')
  await writeFile(file, 'damaged later')
  // A new updater, as after a restart, has only the file on the disk to go by and must notice that
  // it changed.
  startUpdater()
  ask('check-update')
  await becomes(0, 1)
  ask('download-update')
  await becomes(0, 1, 4)
  expect(await readFile(file)).toEqual(installer)
})
