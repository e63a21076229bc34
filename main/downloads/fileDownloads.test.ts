/*
 * Sends requests to the download handlers as a page would, and lets Electron really fetch from a
 * local server whose behaviour depends on the path asked for. The mocked channels keep each
 * handler in a map, from which ask calls it; messages to the page gather in told and the taskbar's
 * progress in bar. Dialogs are answered by chosen. Server and folder serve all tests, so files of
 * earlier tests stay around, and names are picked or cleared up with that in mind; waiting times,
 * open files and gathered messages are reset before each test.
 */
import { writeFileSync } from 'node:fs'
import { mkdir, mkdtemp, readdir, readFile, rm, writeFile } from 'node:fs/promises'
import { createServer, type Server, type ServerResponse } from 'node:http'
import type { AddressInfo } from 'node:net'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { app, type BrowserWindow, dialog, session, type WebContents } from 'electron'
import { afterAll, beforeAll, beforeEach, expect, it, vi } from 'vitest'
import { answerDownloadFile, answerStartDownload, hearFileDownloads } from './fileDownloads'
import { nameSavingPlaces } from './places'
import { routeDownloads } from './windowDownloads'

type Ask = (payload: object, page: WebContents) => unknown
const channels = vi.hoisted(() => new Map<string, Ask>())
const told = vi.hoisted(() => [] as unknown[][])
// Handlers that reply and handlers that only listen go into the same map, so ask reaches both
// alike. The page is dropped from what is told, since there is just one.
vi.mock('../channels', () => ({
  answer: (channel: string, ask: Ask) => channels.set(channel, ask),
  hear: (channel: string, ask: Ask) => channels.set(channel, ask),
  tell: (_page: unknown, channel: string, payload: unknown) => told.push([channel, payload]),
}))
const patience = vi.hoisted(() => ({ longestSilence: 60_000, longestHold: 60_000 }))
vi.mock('./patience', () => patience)
const open = vi.hoisted(() => new Set<string>())
vi.mock('node:fs/promises', async (actual) =>
  (await import('./openFiles.testing')).refusingOpenFiles(await actual(), open),
)
vi.mock('../settings', () => ({ endpoints: { version: '2.4.6', production: { download_exe: 'http://127.0.0.1/' } } }))

/**
 * Has only the methods that these tests need. Downloads go to the real default session, so the
 * routing set up by routeDownloads takes part, and what is sent directly lands in told beside the
 * rest.
 */
const page = {
  isDestroyed: () => false,
  send: (channel: string, payload: unknown) => told.push([channel, payload]),
  downloadURL: (url: string) => session.defaultSession.downloadURL(url),
} as unknown as WebContents
const bar: number[] = []
const window = { webContents: page, isDestroyed: () => false, setProgressBar: (share: number) => bar.push(share) }
/**
 * Hands back what the handler returns, so awaiting it waits for the download where the handler
 * does. A channel without a handler throws here.
 */
const ask = (channel: string, payload: object) => channels.get(channel)!(payload, page)
/**
 * An empty path stands for a cancelled dialog. The answer holds for further dialogs until another
 * is chosen.
 */
const chosen = (filePath: string) =>
  vi.spyOn(dialog, 'showSaveDialog').mockResolvedValue({ canceled: !filePath, filePath })

let server: Server
let base: string
let isSilent: boolean
let unanswered: ServerResponse | undefined
let folder: string

beforeAll(async () => {
  vi.spyOn(console, 'error').mockReturnValue()
  // A usual answer is the path filled up to 10 characters and then ten digits, together the 20
  // bytes announced. The path in the text shows later which download a file came from.
  server = createServer(({ url }, response) => {
    const isCut = url?.startsWith('/cut')
    if (url === '/silent' && isSilent) return
    // Keeps the first request waiting until a second one comes, then answers the first, and the
    // second only once that answer is closed. An old answer thus arrives while the new download is
    // waiting.
    if (url === '/late') {
      const answer = (to: ServerResponse, text: string) => to.setHeader('content-length', text.length).end(text)
      if (unanswered) answer(unanswered, 'the first').on('close', () => answer(response, 'the second'))
      unanswered ??= response
      return
    }
    // With no length announced, the answer goes out in chunks, and only the missing last chunk
    // tells that it was cut.
    if (url === '/cut-in-chunks') response.setHeader('connection', 'close')
    else if (url !== '/endless') response.setHeader('content-length', 20)
    // All announced bytes arrive, but they are 20 of 30, so the download must still count as
    // broken.
    if (url === '/part') response.writeHead(206, { 'content-range': 'bytes 0-19/30' })
    // The rest waits for the first ten bytes to be written, so a cut or a silence comes in the
    // middle of the file and not before it.
    response.write(`${url} `.padEnd(10), () => {
      if (isCut) response.destroy()
      else if (url !== '/half' || !isSilent) response.end('0123456789')
    })
  })
  // Port 0 lets the system pick a free one, which is known only once the server listens.
  await new Promise<void>((listening) => server.listen(0, '127.0.0.1', listening))
  base = `http://127.0.0.1:${(server.address() as AddressInfo).port}`
  folder = await mkdtemp(join(tmpdir(), 'saved-'))
  // Makes the test folder the user's folder of downloads. The installer is expected there, and
  // requests that name this folder are saved without a dialog.
  app.setPath('downloads', folder)
  routeDownloads()
  answerDownloadFile()
  answerStartDownload()
  hearFileDownloads(window as unknown as BrowserWindow)
})
afterAll(async () => {
  server.close()
  // Requests that were left unanswered would otherwise keep their connections, and with them the
  // server, open.
  server.closeAllConnections()
  await rm(folder, { recursive: true })
})
beforeEach(() => {
  Object.assign(patience, { longestSilence: 60_000, longestHold: 60_000 })
  open.clear()
  isSilent = true
  // Emptied in place, because the mocks and the page hold on to this very array.
  told.length = 0
  bar.length = 0
})

it('keeps downloads that start together apart, and reports each under its address', async () => {
  const names = ['a', 'b', 'endless']
  await Promise.all(
    names.map((name) => ask('download_exe', { url: `${base}/${name}`, directory: folder, filename: `${name}.zip` })),
  )
  for (const name of names) {
    expect(await readFile(join(folder, `${name}.zip`), 'utf8')).toMatch(`/${name} `)
    // Filtering by address and comparing the whole array proves that each download is reported
    // done exactly once, and not under another's address.
    expect(told.filter(([channel]) => channel === `${base}/${name}:done`)).toEqual([
      [`${base}/${name}:done`, 'completed'],
    ])
  }
  expect(told).toContainEqual([`${base}/a`, { percent: '1.00' }])
  // Without an announced length no share can be worked out. The page hears 0.00, and the taskbar
  // gets 2, which Electron shows as a bar without a definite end; -1 takes the bar away.
  expect(told).toContainEqual([`${base}/endless`, { percent: '0.00' }])
  expect(bar).toContain(2)
  expect(bar.at(-1)).toBe(-1)
})

it.each(['cut', 'cut-in-chunks', 'part'])('reports a broken download, and leaves nothing of it (%s)', async (name) => {
  await ask('download_exe', { url: `${base}/${name}`, directory: folder, filename: `${name}.zip` })
  expect(told.at(-1)).toEqual([`${base}/${name}:error`, 'error'])
  chosen(join(folder, `${name}.zip`))
  // The same failure through the other channel: download_exe tells it in a message, download-file
  // in its reply.
  expect(await ask('download-file', { url: `${base}/${name}`, filename: 'x' })).toEqual({
    success: false,
    message: '下载失败',
  })
  // The remains may be removed a little after the failure is reported, hence the wait.
  await vi.waitFor(async () => expect((await readdir(folder)).join()).not.toContain(name))
})

// One server says nothing at all, the other stops after 10 of 20 bytes, so the patience has to
// cover both the wait for an answer and a pause within it.
it.each(['silent', 'half'])('gives up on a server that has fallen silent (%s)', async (name) => {
  patience.longestSilence = 50
  const request = { url: `${base}/${name}`, directory: folder, filename: `${name}.zip` }
  await ask('download_exe', request)
  expect(told.at(-1)).toEqual([`${base}/${name}:error`, 'error'])

  patience.longestSilence = 60_000
  isSilent = false
  // The same address and name again, to show that the download given up does not stand in the way
  // of a new one.
  await ask('download_exe', request)
  expect(told.at(-1)).toEqual([`${base}/${name}:done`, 'completed'])
})

it('is not taken in by a late answer to a download that was given up', async () => {
  const request = { url: `${base}/late`, directory: folder, filename: 'late.txt' }
  patience.longestSilence = 50
  await ask('download_exe', request)
  patience.longestSilence = 60_000
  await ask('download_exe', request)
  // Both requests have the same address, so the text is the only sign of which answer was saved.
  expect(await readFile(join(folder, 'late.txt'), 'utf8')).toBe('the second')
})

it('knows a download again however the browser writes its address', async () => {
  // The browser percent-encodes several of these signs, so the address it reports differs from the
  // one asked for. The message must still go out under the page's own spelling.
  const url = `${base}/现代|简约^客厅?a|b^c#2`
  await ask('download_exe', { url, directory: folder, filename: 'encoded' })
  expect(told.at(-1)).toEqual([`${url}:done`, 'completed'])
})

it('saves where the user chooses, or not at all', async () => {
  const url = `${base}/invoice`
  chosen('')
  // Without a directory the user is asked, and here the dialog is cancelled.
  await ask('download_exe', { url })
  expect(told).toEqual([[`${url}:error`, '已取消下载']])
  expect(await ask('download-file', { url, filename: 'x' })).toEqual({ success: false, message: '已取消下载' })

  const dialog = chosen(join(folder, '发票.pdf'))
  await ask('download_exe', { url, filename: 'invoice.pdf' })
  // Windows adds the first one's ending to a name that was typed without any.
  expect(dialog.mock.lastCall?.at(-1)).toMatchObject({ filters: [{ extensions: ['pdf'] }, { extensions: ['*'] }] })
  // Tells the folder of the chosen file, not its path.
  expect(told).toContainEqual(['download-path-selected', folder])
  expect(await ask('download-file', { url, filename: 'x' })).toEqual({ success: true, message: '下载完成' })
  expect(await readFile(join(folder, '发票.pdf'), 'utf8')).toMatch('/invoice')
})

it('gives each of several files that are saved under one name a name of its own', async () => {
  // A name that a half-finished film could well be given, but it belongs to the user and must come
  // through unchanged.
  await writeFile(join(folder, 'film.part'), "the user's own")
  chosen(join(folder, 'film'))
  const [a, b, c, d] = ['a', 'b', 'c', 'd'].map((name) => `${base}/${name}`)
  // Two downloads get the path from the dialog and two from their request, all at once, so the
  // names have to be shared out across the channels and not within each.
  await Promise.all([
    ask('download_exe', { url: a }),
    ask('download-file', { url: b, filename: 'film' }),
    ask('download_exe', { url: c, directory: folder, filename: 'film' }),
    ask('download', { url: d, directory: folder, filename: 'film' }),
  ])
  const files = (await readdir(folder)).filter((name) => name.startsWith('film'))
  expect(files.sort()).toEqual(['film', 'film (1)', 'film (2)', 'film (3)', 'film.part'])
  // Which download gets which number is left open, so the texts are sorted before they are
  // compared.
  const texts = await Promise.all(files.map((name) => readFile(join(folder, name), 'utf8')))
  const whole = ['a', 'b', 'c', 'd'].map((name) => `/${name} `.padEnd(10) + '0123456789')
  expect(texts.sort()).toEqual([...whole, "the user's own"])
})

it('leaves what has taken the chosen name by the time a download begins', async () => {
  const path = join(folder, '户型.pdf')
  chosen(path)
  // Puts a file there after the dialog was answered and before the download begins. The user never
  // agreed to replace that one, so the new file has to go beside it.
  vi.spyOn(page, 'downloadURL').mockImplementationOnce((url) => {
    writeFileSync(path, 'the first')
    session.defaultSession.downloadURL(url)
  })
  await ask('download-file', { url: `${base}/second`, filename: 'x' })
  expect(await readFile(path, 'utf8')).toBe('the first')
  expect(await readFile(join(folder, '户型 (1).pdf'), 'utf8')).toMatch('/second')
})

it('replaces the file that the user chose, and no other', async () => {
  const named = (...names: string[]) => names.map((name) => join(folder, name))
  const [chosenOne = '', ...others] = named('合同.pdf', '合同 (1).pdf', '合同 (2).pdf')
  // Only the first two names exist. The chosen file may be replaced, once; the second download
  // skips (1), which is the user's, and takes (2).
  for (const path of [chosenOne, others[0]!]) await writeFile(path, "the user's own")
  chosen(chosenOne)
  await Promise.all(['a', 'b'].map((name) => ask('download_exe', { url: `${base}/${name}` })))
  const texts = await Promise.all([chosenOne, ...others].map((path) => readFile(path, 'utf8')))
  expect(texts).toEqual(['/a', "the user's own", '/b'].map((text) => expect.stringMatching(text) as string))
})

it.each([
  ['an antivirus program has just opened the new file', '报价.xlsx.lanxu-part', 60_000, ['报价.xlsx'], []],
  ['the user closes the old one in time', '报价.xlsx', 60_000, ['报价.xlsx'], []],
  [
    'the user keeps the old one open',
    '报价.xlsx',
    100,
    ['报价 (1).xlsx', '报价.xlsx'],
    [[{ message: '“报价.xlsx”已被占用，文件已保存为“报价 (1).xlsx”' }]],
  ],
])('loses no file when %s', async (_, held, longestHold, names, boxes) => {
  const path = join(folder, '报价.xlsx')
  await writeFile(path, 'old')
  chosen(path)
  const box = vi.spyOn(dialog, 'showMessageBox').mockClear()
  open.add(join(folder, held))
  patience.longestHold = longestHold
  // In the first two rows the file is let go after 250 ms, well within the patience. In the last
  // it is held past its 100 ms, so the new file is saved under a numbered name.
  if (longestHold > 1000) setTimeout(() => open.clear(), 250)
  expect(await ask('download-file', { url: `${base}/new`, filename: 'x' })).toMatchObject({ success: true })
  expect((await readdir(folder)).filter((name) => name.startsWith('报价')).sort()).toEqual(names)
  // The new file is first in each list, as a space sorts before a dot: 报价 (1).xlsx comes before
  // 报价.xlsx.
  expect(await readFile(join(folder, names[0]!), 'utf8')).toMatch('/new')
  // The number of calls is compared as well, so an empty list means that no box was shown.
  expect(box.mock.calls).toMatchObject(boxes)
  open.clear()
  // The rows share names and folder, so each has to leave the place empty for the next.
  for (const name of names) await rm(join(folder, name))
})

it('copies a new file that another program keeps open, and clears up once it is closed', async () => {
  const place = join(folder, 'held')
  await mkdir(place)
  chosen(join(place, '合同.pdf'))
  open.add(join(place, '合同.pdf.lanxu-part'))
  // The finished file cannot be renamed while it is held. After 300 ms its content is copied to
  // the chosen name, and the reply tells success although the held file is still there.
  patience.longestHold = 300
  expect(await ask('download-file', { url: `${base}/held`, filename: 'x' })).toMatchObject({ success: true })
  expect(await readFile(join(place, '合同.pdf'), 'utf8')).toMatch('/held')
  open.clear()
  // The folder is this test's own, so the whole listing can be compared: the held file goes only
  // after it was released.
  await vi.waitFor(async () => expect(await readdir(place)).toEqual(['合同.pdf']))
})

it('cuts names that no disk takes, and keeps their endings', async () => {
  const place = join(folder, 'long names')
  await mkdir(place)
  const letters = (count: number) => '图'.repeat(count)
  // What the user agrees to replace may be as long as can be.
  for (const name of [letters(200), letters(200), letters(83)]) {
    chosen(join(place, `${name}.pdf`))
    expect(await ask('download-file', { url: `${base}/a`, filename: 'x' })).toMatchObject({ success: true })
  }
  expect((await readdir(place)).sort()).toEqual([`${letters(82)} (1).pdf`, `${letters(83)}.pdf`])
})

it('fetches an installer into the folder of downloads', async () => {
  // Not awaited, as the outcome comes in messages. Progress is a whole percentage on this channel,
  // unlike the share told by download_exe.
  ask('start-download', { downloadUrL: `${base}/筑映_2.4.7.exe` })
  await vi.waitFor(() => expect(told.at(-1)).toEqual(['download-done', { filePath: join(folder, '筑映_2.4.7.exe') }]))
  expect(told).toContainEqual(['download-progress', '100'])
})

it('saves without asking only where files may come, and beside what is there', async () => {
  const client = join(folder, 'client')
  const url = `${base}/client`
  // Lets the client folder take a single name from a single address, which the refused requests
  // below depart from one at a time.
  nameSavingPlaces(() => [{ folder: client, only: { name: 'client.zip', url } }])
  await mkdir(client)
  for (const name of ['client.zip', 'vstart.exe']) await writeFile(join(client, name), 'old')
  await writeFile(join(folder, 'kept'), 'old')
  // The spy is shared with the tests before, so their calls are cleared for the counts below.
  const dialog = chosen('').mockClear()

  const install = { url, directory: client, filename: 'client.zip' }
  // Even two at once end in the one agreed name: here a file is replaced and gets no numbered
  // neighbour, unlike in the folder of downloads.
  await Promise.all([ask('download_exe', install), ask('download_exe', install)])
  expect(await readFile(join(client, 'client.zip'), 'utf8')).toMatch('/client')
  expect((await readdir(client)).sort()).toEqual(['client.zip', 'vstart.exe'])
  for (const channel of ['download_exe', 'download']) await ask(channel, { url, directory: folder, filename: 'kept' })
  for (const name of ['kept (1)', 'kept (2)']) expect(await readFile(join(folder, name), 'utf8')).toMatch('/client')
  expect(await readFile(join(folder, 'kept'), 'utf8')).toBe('old')
  expect(dialog).not.toHaveBeenCalled()

  open.add(join(client, 'client.zip'))
  patience.longestHold = 100
  await ask('download_exe', install)
  // Held longer than the patience, the old file cannot be replaced. A numbered copy would be no
  // use under the only name allowed, so the download fails and leaves nothing behind.
  expect(told.at(-1)).toEqual([`${url}:error`, 'error'])
  expect((await readdir(client)).sort()).toEqual(['client.zip', 'vstart.exe'])

  // In turn: another name in the client folder, another address for the right name, a name that
  // leads into a subfolder, and a folder that was not named as a saving place.
  const forbidden = [
    { url, directory: client, filename: 'vstart.exe' },
    { url: `${base}/other`, directory: client, filename: 'client.zip' },
    { url, directory: folder, filename: 'client/vstart.exe' },
    { url, directory: join(folder, 'elsewhere'), filename: 'a' },
  ]
  // The plain download channel drops such requests without a dialog, while download_exe asks the
  // user once for each.
  for (const request of forbidden) await ask('download', request)
  expect(dialog).not.toHaveBeenCalled()
  for (const request of forbidden) await ask('download_exe', request)
  expect(dialog).toHaveBeenCalledTimes(forbidden.length)
  // Choosing the file by hand does not lift the rule: the client folder takes nothing but its one
  // name, through either channel.
  chosen(join(client, 'vstart.exe'))
  await ask('download_exe', { url })
  expect((await ask('download-file', { url, filename: '' })) as object).toMatchObject({ success: false })
  expect(await readFile(join(client, 'vstart.exe'), 'utf8')).toBe('old')
  // A refused request must not create its folder either.
  expect((await readdir(folder)).join()).not.toContain('elsewhere')
})
