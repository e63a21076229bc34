// @vitest-environment jsdom
import { type ServerType, serve } from '@hono/node-server'
import { RESPONSE_ALREADY_SENT } from '@hono/node-server/utils/response'
import OSS from 'ali-oss'
import { existsSync, mkdtempSync, readFileSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { afterAll, beforeAll, beforeEach, expect, onTestFinished, test, vi } from 'vitest'
import type { DesktopBridge } from '#contract/bridge'
import { serveObjectStorage } from '../../standin/services/files/objectStorage'
import { serveFiles } from '../../standin/services/files/serve'
import { issueKeys, region } from '../../standin/services/files/storageKeys'
import { createApp } from '../../standin/services/http/app'
import { Tokens } from '../../standin/services/http/tokens'
import type { World } from '../../standin/services/world'
import { bus } from '@/core/bus'
import { uploadTo } from './uploads'

vi.mock('@/core/prompts')
// As in the pages: for Node the package brings another client.
vi.mock('ali-oss', () => vi.importActual('ali-oss/dist/aliyun-oss-sdk.js'))

type Call = 'keys' | 'begin' | 'part' | 'close' | 'look'
/**
 * The line takes the answer with it, the browser quietly repeats a call, the computer sleeps, the clocks differ, the sign-in
 * ends, the service is out of order, or the line breaks only when the test lets it.
 */
type Event = 'break' | 'repeat' | 'sleep' | 'differ' | 'expire' | 'fail' | 'hold'

const folder = mkdtempSync(join(tmpdir(), 'album-'))
const world = { files: join(folder, 'files'), tokens: new Tokens('secret') } as World
/** The calls that have come, and what is still to happen, each to the next call of its kind. */
const line = { calls: [] as Call[], events: [] as [Call, Event][], keysLast: 3600, release: () => {} }

/**
 * The keys are told by their address first, since by method alone they would count as a part. The
 * bare `?uploads=` begins an upload; any other POST closes it.
 */
const callOf = (method: string, url: string): Call => {
  if (url.includes('getUploadParam')) return 'keys'
  if (method !== 'POST') return method === 'HEAD' ? 'look' : 'part'
  return url.endsWith('?uploads=') ? 'begin' : 'close'
}

const app = createApp()
// Stands ahead of the storage routes, so it notes each call and can act both before and after they
// answer.
app.use(async (c, next) => {
  // As the shell has it for the pages.
  c.header('access-control-expose-headers', '*')
  const call = callOf(c.req.method, c.req.url)
  line.calls.push(call)
  // Only the first event in the queue can happen, and only to a call of its kind. With `['close',
  // 'break']` waiting, a part passes untouched and the event stays for the close.
  const event = call === line.events[0]?.[0] ? line.events.shift()?.[1] : undefined
  // Two hours on, while keys last 3600 seconds. Pages and storage share this process and so its
  // clock: the keys have run out for both.
  if (event === 'sleep') vi.setSystemTime(Date.now() + 2 * 3_600_000)
  if (event === 'differ') vi.setSystemTime(Date.now() + 1_800_000)
  // Runs the same call through the app first, so it is noted twice and the second one meets what
  // the first has done. Its event is already off the queue, so it doesn't repeat itself again.
  if (event === 'repeat') await app.request(c.req.url, { method: c.req.method, headers: c.req.header() }, c.env)
  if (event === 'hold') await new Promise<void>((release) => Object.assign(line, { release }))
  // The routes are skipped, so nothing is stored, unlike with a broken line.
  if (event === 'fail') c.res = c.text('<html>Service Unavailable</html>', 503)
  else await next()
  // The clock is half an hour ahead for this one call only, so what the client learns from the
  // answer is wrong for the next.
  if (event === 'differ') vi.useRealTimers()
  if (event === 'expire') c.res = c.json({ code: 401 })
  // The routes have run by now: the storage keeps what the call did, and only the answer is lost.
  if (event === 'break' || event === 'hold') {
    c.env.outgoing.destroy()
    // Hono copies the headers of an earlier response onto the one that replaces it, so the earlier
    // one is cleared first.
    c.res = undefined
    c.res = RESPONSE_ALREADY_SENT
  }
})
app.get('/api/getUploadParam/24', async (c) => {
  // `address` is read with each call, as it is still empty when the route is set up.
  const place = { region, bucket: 'files', filePrefix: 'u1', endpoint: address }
  return c.json({ code: 200, data: { ...place, ...(await issueKeys(world.tokens, 1, line.keysLast)) } })
})
serveObjectStorage(app, world)
serveFiles(app, world)

let server: ServerType
let address = ''
/** In place of what passes between two tries: half a second, or ten when the storage is out of order. */
let pause = 1

beforeAll(async () => {
  address = await new Promise((resolve) => {
    // Port 0 has the system pick a free one, which is known only once the server listens.
    server = serve({ fetch: app.fetch, port: 0 }, ({ port }) => resolve(`http://localhost:${port}`))
  })
  window.desktop = { endpoints: { production: { baseUrl: address } } } as DesktopBridge
  vi.spyOn(console, 'error').mockReturnValue()
  vi.spyOn(console, 'warn').mockReturnValue()
  const { setTimeout } = globalThis
  const pauses: unknown[] = [500, 10_000]
  // Only waits of exactly these lengths are replaced; others run as given. `pause` is read at each
  // call, so a test can lengthen it, and the original function was taken before the stub, which
  // would otherwise call itself.
  vi.stubGlobal('setTimeout', (run: () => void, wait?: number) => setTimeout(run, pauses.includes(wait) ? pause : wait))
})
afterAll(() => {
  server.close()
  rmSync(folder, { recursive: true })
})
// Also puts back the clock that a sleep has moved; left two hours ahead, it would reach into the
// next test.
beforeEach(() => {
  rmSync(world.files, { recursive: true, force: true })
  Object.assign(line, { calls: [], events: [], keysLast: 3600 })
  vi.useRealTimers()
})

const each = (times: number, call: Call, event: Event) =>
  Array.from({ length: times }, (): [Call, Event] => [call, event])

/**
 * 200,000 bytes are enough for the client to upload in parts, and far below the part size of 50
 * MB, so the film normally goes out as one part.
 */
const film = new File(['0123456789'.repeat(20_000)], '客厅.mp4', { type: 'video/mp4' })
const place = join(world.files, 'u1', film.name)

// The expected calls follow the first `keys` and `begin`. A hundred broken lines make 101 parts,
// within the 120 retries; three outages make four, the last try that `patience` allows. A second
// close finds the file already made, so a look has to tell whose it is.
test.each<[string, events: typeof line.events, calls: Call[]]>([
  ['nothing happens', [], ['part', 'close']],
  ['the line breaks for a while', each(100, 'part', 'break'), [...Array<Call>(101).fill('part'), 'close']],
  ['the storage is out of order for a moment', each(3, 'part', 'fail'), [...Array<Call>(4).fill('part'), 'close']],
  ['the line breaks before the last answer', [['close', 'break']], ['part', 'close', 'close', 'look']],
  // Corrected once too often, since the storage has the right time again.
  ['the clock is wrong', [['part', 'differ']], ['part', 'part', 'part', 'close']],
  ['the browser repeats the last call', [['close', 'repeat']], ['part', 'close', 'close', 'look']],
  [
    'the computer sleeps longer than the keys last, and its line takes a while to come back',
    [['part', 'sleep'], ...each(3, 'keys', 'break')],
    ['part', 'keys', 'keys', 'keys', 'keys', 'part', 'close'],
  ],
])('a film arrives whole when %s', async (_, events, calls) => {
  line.events = events
  const { url } = await uploadTo('album', film)
  expect(url).toBe(`${address}/files/u1/${encodeURIComponent(film.name)}`)
  // No events left over proves that each one really happened.
  expect(line).toMatchObject({ calls: ['keys', 'begin', ...calls], events: [] })
  expect(readFileSync(place, 'utf8')).toBe(await film.text())
})

// 200 breaks outlast the 120 retries, four outages use up `patience`, and keys that last -1
// seconds have run out when they are issued.
test.each<[string, state: Partial<typeof line>, reason: string]>([
  ['the line stays broken', { events: each(200, 'part', 'break') }, '网络连接失败'],
  ['the storage stays out of order', { events: each(4, 'part', 'fail') }, '存储服务未接收该文件'],
  ['the storage takes no keys', { keysLast: -1 }, '存储服务未接收该文件'],
])('a film is refused when %s', async (_, state, reason) => {
  Object.assign(line, state)
  await expect(uploadTo('album', film)).rejects.toThrow(`${film.name}：${reason}`)
  expect(existsSync(place)).toBe(false)
  // Nothing can have arrived: looking for it would only keep the user waiting.
  expect(line.calls).not.toContain('look')
})

test('once a part of a film is refused, no other is sent again', async () => {
  const client = OSS.prototype as unknown as { _getPartSize: () => number }
  // Half the film each makes two parts that are under way together: one is held, the other fails
  // four times and ends the upload.
  const partSize = vi.spyOn(client, '_getPartSize').mockReturnValue(film.size / 2)
  onTestFinished(() => partSize.mockRestore())
  line.events = [['part', 'hold'], ...each(4, 'part', 'fail')]
  await expect(uploadTo('album', film)).rejects.toThrow('存储服务未接收该文件')
  // A copy, since `line.calls` goes on growing.
  const calls = [...line.calls]
  line.release()
  // The held part's line breaks on release. Retries wait 1 ms here, so one that was still sent
  // would show up within this time.
  await new Promise((later) => setTimeout(later, 100))
  expect(line.calls).toEqual(calls)
})

// The close is refused because the name is taken, and the file found there carries the mark of the
// first upload, so it isn't mistaken for this one.
test('the same film is refused when it is chosen once more', async () => {
  await uploadTo('album', film)
  await expect(uploadTo('album', film)).rejects.toThrow(`${film.name}：同名文件已存在`)
})

test('a film that needs new keys waits until its user has signed in again', async () => {
  line.events = [
    ['part', 'sleep'],
    ['keys', 'expire'],
  ]
  const sent = uploadTo('album', film)
  await vi.waitFor(() => expect(line.events).toEqual([]))
  // Emitted with each poll, as the upload may not be listening yet the first time; the comma
  // passes on only whether the file exists.
  await expect.poll(() => (bus.emit('signedInAgain'), existsSync(place))).toBe(true)
  await sent
})

test('a cancelled film is not sent again', async () => {
  // Leaves half a second between the broken part and its next try, for the cancelling to fall
  // into; with 1 ms the part could be sent again before it.
  pause = 500
  const cancel = new AbortController()
  line.events = [['part', 'break']]
  const sent = uploadTo('album', film, undefined, cancel.signal)
  await vi.waitFor(() => expect(line.events).toEqual([]))
  cancel.abort()
  await expect(sent).rejects.toThrow('abort')
  expect(line.calls).toEqual(['keys', 'begin', 'part'])
})
