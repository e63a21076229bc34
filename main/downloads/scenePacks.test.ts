/*
 * Runs updateScenePacks against a temporary client folder and a local server that serves one file,
 * then compares the reported steps and the files left on disk. The folder, the server and the list
 * of steps are made anew before each test. The helpers read them when called, so they work only
 * inside a test.
 */
import { mkdir, mkdtemp, readdir, readFile, rm, writeFile } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import type { PakProgress } from '#contract/downloads'
import { type Fault, patienceWith, serveOneFile } from './remoteServer.testing'
import { updateScenePacks } from './scenePacks'

/**
 * Hoisted because vi.mock moves above the imports and its factory needs this object. The tests
 * change the value on the same object later.
 */
const patience = vi.hoisted(() => ({ longestSilence: 60_000 }))
vi.mock('./patience', () => patience)

let client: string
let packs: string
let server: Awaited<ReturnType<typeof serveOneFile>>
let steps: PakProgress[]

/**
 * By default there is nothing to delete or fetch, and a test overrides just the fields it is
 * about.
 */
const update = (request = {}) =>
  updateScenePacks({ path: client, update_list: [], to_delete_paks: [], ...request }, (step) => steps.push(step))
const pack = (name: string) => ({ PakUrl: new URL(name, server.remote.address).href, level: 3 })

beforeEach(async () => {
  vi.spyOn(console, 'log').mockReturnValue()
  vi.spyOn(console, 'error').mockReturnValue()
  client = await mkdtemp(join(tmpdir(), 'packs-'))
  packs = join(client, 'VT/Content/Paks')
  await mkdir(packs, { recursive: true })
  server = await serveOneFile(Buffer.from('pack'))
  steps = []
  // Set anew each time, because the tests with faults leave another value behind.
  patience.longestSilence = patienceWith()
})
afterEach(async () => {
  server.close()
  await rm(client, { recursive: true })
})

it('deletes what is obsolete, then fetches what is missing, and goes on after a failure', async () => {
  await writeFile(join(packs, 'old.pak'), 'old')
  await writeFile(join(packs, 'kept.pak'), 'kept')
  await writeFile(join(client, 'vstart.exe'), '')
  // old.pak is in both lists, so it must be deleted before it is fetched. The second address has
  // its own host and port, so that this one pack fails between others that succeed. The query of
  // the last must not end up in the file's name.
  const list = [pack('old.pak'), { PakUrl: 'http://127.0.0.1:1/gone.pak' }, pack('kept.pak'), pack('new.pak?v=2')]
  // The second name doesn't exist and passes without a step. The third climbs from VT/Content/Paks
  // to a file that does exist in the client folder, so only the check for plain names keeps it
  // from being deleted.
  await update({ to_delete_paks: ['old.pak', 'never.pak', '../../../vstart.exe'], update_list: list })
  expect(steps.map(({ type, fileName, progress }) => [type, fileName, progress])).toEqual([
    ['delete', 'old.pak', undefined],
    ['download_start', 'old.pak', 1],
    ['download_complete', 'old.pak', 1],
    ['download_start', 'gone.pak', 2],
    ['download_error', 'gone.pak', undefined],
    ['download_skip', 'kept.pak', 3],
    ['download_start', 'new.pak', 4],
    ['download_complete', 'new.pak', 4],
    ['complete', undefined, undefined],
  ])
  expect(steps[2]).toMatchObject({ message: '下载完成: old.pak', total: 4, item: { level: 3 } })
  expect((await readdir(packs)).sort()).toEqual(['kept.pak', 'new.pak', 'old.pak'])
  // The server's content, not the 'old' written above: the file was really fetched again.
  expect(await readFile(join(packs, 'old.pak'), 'utf8')).toBe('pack')
  expect(await readdir(client)).toContain('vstart.exe')
})

it.each<Fault>(['cuts connections', 'falls silent', 'leads nowhere'])(
  'leaves nothing of a pack when the server %s',
  async (fault) => {
    server.remote.fault = fault
    patience.longestSilence = patienceWith(fault)
    await update({ update_list: [pack('a.pak')] })
    expect(steps.map(({ type }) => type)).toEqual(['download_start', 'download_error', 'complete'])
    // Neither the pack nor a partial file under another name may remain.
    expect(await readdir(packs)).toEqual([])
  },
)

it('refuses a second update while one runs, and folders that are missing', async () => {
  // Not awaited on purpose: the call marks itself busy before it first waits, so the next one is
  // sure to be refused.
  const first = update({ update_list: [pack('a.pak')] })
  await update()
  expect(steps.at(-1)).toEqual({ success: false, message: '下载中，请稍后' })
  await first
  await update({ path: '' })
  expect(steps.at(-1)).toEqual({ success: false, message: '路径不存在' })
  // This folder exists but has no VT/Content/Paks of its own, which gives the third refusal.
  await update({ path: packs })
  expect(steps.at(-1)).toEqual({ success: false, message: 'Paks路径不存在' })
})
