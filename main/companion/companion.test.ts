import { createHash } from 'node:crypto'
import { existsSync } from 'node:fs'
import { chmod, mkdir, mkdtemp, readdir, readFile, rm, symlink, writeFile } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { app, BrowserWindow, dialog, shell } from 'electron'
import { afterAll, beforeAll, expect, it, vi } from 'vitest'
import { zip } from '../../standin/services/files/zip'
import { clearInstallFolders, registerCompanion } from '.'

type Ask = (payload?: unknown, page?: unknown) => unknown
const channels = vi.hoisted(() => new Map<string, Ask>())
const settings = vi.hoisted(() => ({ companion: { address: 'http://127.0.0.1/', digest: '' } }))
vi.mock('../channels', () => ({ answer: (channel: string, ask: Ask) => channels.set(channel, ask), tell: () => {} }))
vi.mock('../settings', () => ({ settings }))

const open = vi.hoisted(() => new Set<string>())
vi.mock('node:fs/promises', async (actual) =>
  (await import('../downloads/openFiles.testing')).refusingOpenFiles(await actual(), open),
)

const version = '1.1'
let folder: string
const ask = (channel: string, payload: object = { version }) => channels.get(channel)!(payload, {})
const choose = (path: string) => {
  vi.spyOn(dialog, 'showOpenDialog').mockResolvedValue({ canceled: false, filePaths: [path] })
  return ask('choose-companion-folder')
}

beforeAll(async () => {
  folder = await mkdtemp(join(tmpdir(), 'companion-'))
  app.setPath('userData', join(folder, 'user'))
  vi.spyOn(BrowserWindow, 'fromWebContents').mockReturnValue({} as never)
  registerCompanion()
})
afterAll(() => rm(folder, { recursive: true }))

it.each([
  ['/games/绘境', '文件路径中不能有中文字符'],
  ['/games/my client', '文件路径中不能有空格字符'],
  ['/games/my\u3000client', '文件路径中不能有空格字符'],
])('refuses to install into %s', async (path, reason) => {
  expect(await choose(path)).toBe(reason)
  expect(ask('companion-versions')).toMatchObject([{ version, path: '', installed: false }])
})

it.each(['', 'null', '{"1.1":5}'])('knows no folder from a record that reads %j', async (record) => {
  await mkdir(join(folder, 'user'), { recursive: true })
  await writeFile(join(folder, 'user/companion.json'), record)
  expect(ask('companion-versions')).toMatchObject([{ version, path: '', installed: false }])
})

it('keeps out of the folder of the workbench, which its updates clear', async () => {
  const own = join(folder, 'Workbench')
  app.setPath('exe', join(own, 'lanxu.exe'))
  const reason = '更新筑映时会清空该文件夹，请选择其他文件夹'
  for (const path of [own, join(folder, 'workbench/companion')]) expect(await choose(path)).toBe(reason)
  expect(await choose(`${own}2`)).toBeUndefined()

  // Chosen in earlier versions: it is used as long as it is there.
  const client = join(own, 'client')
  await mkdir(client)
  await writeFile(join(client, 'vstart.exe'), '')
  await writeFile(join(folder, 'user/companion.json'), JSON.stringify({ [version]: client }))
  expect(ask('companion-versions')).toMatchObject([{ path: client, installed: true }])
  await rm(client, { recursive: true })
  expect(ask('companion-versions')).toMatchObject([{ path: '', installed: false }])
})

it('unpacks the archive it expects, and no other', async () => {
  const client = join(folder, 'client')
  const archive = zip([{ name: 'vstart.exe', bytes: Buffer.from('#!/bin/sh\n'), mode: 0o755 }])
  await expect(ask('unpack-companion')).rejects.toThrow('请设置绘境软件保存路径')
  expect(await choose(client)).toBeUndefined()
  await mkdir(client)
  await writeFile(join(client, 'companion_2.zip'), archive)

  for (const source of [{ digest: 'ab' }, { digest: '', address: 'http://example.com/' }]) {
    Object.assign(settings.companion, source)
    await expect(ask('unpack-companion')).rejects.toThrow('安装包校验失败')
  }
  expect(await ask('start-companion', { version, openId: 'a' })).toBe(false)
  settings.companion.digest = createHash('sha256').update(archive).digest('hex')
  await ask('unpack-companion')
  expect(await readFile(join(client, 'vstart.exe'), 'utf8')).toBe('#!/bin/sh\n')
  expect(ask('companion-versions')).toMatchObject([{ version, path: client, installed: true }])

  expect(await ask('start-companion', { version, openId: 'a' })).toBe(true)
  await chmod(join(client, 'vstart.exe'), 0o644)
  expect(await ask('start-companion', { version, openId: 'a' })).toBe(false)
})

it('counts as installed only while it is whole, and leaves what lies beside it alone', async () => {
  const client = join(folder, 'client')
  const installed = () => (ask('companion-versions') as { installed: boolean }[])[0]?.installed
  const files = async () => (await readdir(client, { recursive: true })).sort()
  const give = async (names: string[]) => {
    const archive = zip(names.map((name) => ({ name, bytes: Buffer.from(`new ${name}`), mode: 0o755 })))
    settings.companion.digest = createHash('sha256').update(archive).digest('hex')
    await writeFile(join(client, 'companion_2.zip'), archive)
  }
  await mkdir(join(client, 'VT/Shot'), { recursive: true })
  await writeFile(join(client, 'VT/Shot/1.png'), 'shot')
  const before = await files()

  await give(['engine.dll'])
  await expect(ask('unpack-companion')).rejects.toThrow('vstart.exe')
  expect([installed(), await files()]).toEqual([true, before])

  // Something in the way ends it halfway.
  await mkdir(join(client, 'engine.dll'))
  await give(['vstart.exe', 'engine.dll', 'VT/Content/a.pak'])
  await expect(ask('unpack-companion')).rejects.toThrow('engine.dll')
  expect([installed(), existsSync(join(client, 'VT/Shot/1.png'))]).toEqual([false, true])

  await rm(join(client, 'engine.dll'), { recursive: true })
  // An earlier run was ended while it unpacked.
  await mkdir(join(client, '.lanxu-unpacked'))
  clearInstallFolders()
  await vi.waitFor(async () => expect(await files()).not.toContain('.lanxu-unpacked'))
  await Promise.all([ask('unpack-companion'), ask('unpack-companion')])
  expect([installed(), await files()]).toEqual([
    true,
    [...before, join('VT/Content'), join('VT/Content/a.pak'), 'engine.dll'].sort(),
  ])
  expect(await readFile(join(client, 'vstart.exe'), 'utf8')).toBe('new vstart.exe')
})

it('shows attachments of its folder, and nothing beside it', async () => {
  const attachments = join(folder, 'client/VT/Download')
  await mkdir(attachments, { recursive: true })
  await writeFile(join(attachments, 'a b.zip'), '')
  const shown = vi.spyOn(shell, 'showItemInFolder').mockReturnValue()
  for (const name of ['a b.zip', 'http://127.0.0.1/sucai/a b.zip'])
    expect(ask('open-attachment', { version, name })).toBe(true)
  for (const name of ['..', 'x/..', '..\\..\\vstart.exe', 'b.zip', ''])
    expect(ask('open-attachment', { version, name })).toBe(false)
  expect(shown.mock.calls).toEqual([[join(attachments, 'a b.zip')], [join(attachments, 'a b.zip')]])
})

it.each([
  ['a.tar.gz', 5, 'a.tar.gz'],
  ['a.tar.gz', '4', 'a.tar (2).gz'],
  ['a.tar.gz', 3, undefined],
  ['a.tar.gz', undefined, 'a.tar.gz'],
  ['b.pdf', undefined, undefined],
  ['b.pdf', 2, 'b (1).pdf'],
  [`${'图'.repeat(100)}.zip`, 2, `${'图'.repeat(83)}.zip`],
])('finds %s of %s bytes as %s, whatever else came with that name', async (name, size, found) => {
  const attachments = join(folder, 'client/VT/Download')
  await writeFile(join(attachments, 'a.tar.gz'), '12345')
  await writeFile(join(attachments, 'a.tar (2).gz'), '1234')
  for (const name of ['b (1).pdf', `${'图'.repeat(83)}.zip`]) await writeFile(join(attachments, name), '12')
  const shown = vi.spyOn(shell, 'showItemInFolder').mockReset()
  expect(ask('open-attachment', { version, name, size })).toBe(Boolean(found))
  expect(shown.mock.calls).toEqual(found ? [[join(attachments, found)]] : [])
})

it('notes an install folder as soon as an antivirus program lets go of the list', async () => {
  const client = join(folder, 'client')
  open.add(join(folder, 'user/companion.json'))
  setTimeout(() => open.clear(), 250)
  expect(await choose(join(folder, 'next'))).toBeUndefined()
  expect(ask('companion-versions')).toMatchObject([{ path: join(folder, 'next') }])
  await choose(client)
})

it.runIf(existsSync('/dev/full'))('keeps the install folders as they were when the disk is full', async () => {
  const stored = join(folder, 'user/companion.json')
  await symlink('/dev/full', `${stored}.next`)
  await expect(choose(join(folder, 'new'))).rejects.toThrow('ENOSPC')
  await rm(`${stored}.next`)
  expect(ask('companion-versions')).toMatchObject([{ path: join(folder, 'client') }])
})
