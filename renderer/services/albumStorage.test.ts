// @vitest-environment jsdom
import { once } from 'node:events'
import { createServer } from 'node:http'
import type { AddressInfo } from 'node:net'
import { afterAll, beforeAll, beforeEach, expect, test, vi } from 'vitest'
import type { DesktopBridge } from '#contract/bridge'
import { uploadTo } from './uploads'

vi.mock('@/core/prompts')
// As in the pages: for Node the package brings another client.
vi.mock('ali-oss', () => vi.importActual('ali-oss/dist/aliyun-oss-sdk.js'))

type Call = 'begin' | 'part' | 'close' | 'look'
/** What the storage holds, the calls that have come, and those on which the line still breaks: with it the answer is lost. */
const storage = { file: undefined as string | undefined, part: '', calls: [] as Call[], breaks: [] as Call[] }

const server = createServer(async (request, response) => {
  const { method = '', url = '', headers } = request
  const cors = { 'access-control-allow-origin': '*', 'access-control-expose-headers': '*' }
  if (method === 'OPTIONS') {
    const asked = headers['access-control-request-headers']
    return response
      .writeHead(204, { ...cors, 'access-control-allow-headers': asked, 'access-control-allow-methods': '*' })
      .end()
  }
  const answer = (status: number, body = '', more = {}) => response.writeHead(status, { ...cors, ...more }).end(body)
  if (url.includes('getUploadParam')) {
    const keys = { accessKeyId: 'id', accessKeySecret: 'secret', stsToken: 'token' }
    const data = { ...keys, region: 'here', bucket: 'files', filePrefix: 'u1', endpoint: address() }
    return answer(200, JSON.stringify({ code: 200, data }))
  }
  const call = method === 'HEAD' ? 'look' : method === 'PUT' ? 'part' : url.includes('uploads') ? 'begin' : 'close'
  storage.calls.push(call)
  const body = (await request.toArray()).join('')
  const isThere = storage.file !== undefined
  if (call === 'part') storage.part = body
  if (call === 'close') storage.file ??= storage.part
  const [next] = storage.breaks
  if (call === next) {
    storage.breaks.shift()
    return response.destroy()
  }
  if (call === 'look') return answer(200, '', { 'content-length': storage.file?.length })
  if (isThere) return answer(409, '<Error><Code>FileAlreadyExists</Code></Error>')
  return answer(200, '<Result><UploadId>1</UploadId></Result>', { etag: '"1"' })
})
const address = () => `http://localhost:${(server.address() as AddressInfo).port}`

/** In place of the half a second that passes between two tries. */
let pause = 1

beforeAll(async () => {
  await once(server.listen(0), 'listening')
  window.desktop = { endpoints: { production: { baseUrl: address() } } } as DesktopBridge
  vi.spyOn(console, 'error').mockReturnValue()
  const { setTimeout } = globalThis
  vi.stubGlobal('setTimeout', (run: () => void, wait?: number) => setTimeout(run, wait === 500 ? pause : wait))
})
afterAll(() => void server.close())
beforeEach(() => void Object.assign(storage, { file: undefined, part: '', calls: [], breaks: [] }))

const film = new File(['0123456789'.repeat(20_000)], '客厅.mp4', { type: 'video/mp4' })

test.each<[string, breaks: Call[], calls: Call[]]>([
  ['for a while', Array(100).fill('part'), ['begin', ...Array(101).fill('part'), 'close']],
  ['before the last answer', ['close'], ['begin', 'part', 'close', 'close', 'look']],
])('a film arrives whole though the line breaks %s', async (_, breaks, calls) => {
  storage.breaks = breaks
  const { url } = await uploadTo('album', film)
  expect(url).toBe(`${address()}/files/u1/${encodeURIComponent(film.name)}`)
  expect(storage).toMatchObject({ calls, file: await film.text() })
})

test.each<[string, state: Partial<typeof storage>, reason: string]>([
  ['the name belongs to another file', { file: 'other' }, '同名文件已存在'],
  ['the line stays broken', { breaks: Array(200).fill('part') }, '网络连接失败'],
])('a film is refused when %s', async (_, state, reason) => {
  Object.assign(storage, state)
  await expect(uploadTo('album', film)).rejects.toThrow(`${film.name}：${reason}`)
  expect(storage.file).toBe(state.file)
})

test('a cancelled film is not sent again', async () => {
  pause = 500
  const cancel = new AbortController()
  storage.breaks = ['part']
  const sent = uploadTo('album', film, undefined, cancel.signal)
  await vi.waitFor(() => expect(storage.breaks).toEqual([]))
  cancel.abort()
  await expect(sent).rejects.toThrow('abort')
  expect(storage.calls).toEqual(['begin', 'part'])
})
