// @vitest-environment jsdom
import { afterAll, beforeAll, beforeEach, expect, test, vi } from 'vitest'
import type { DesktopBridge } from '#contract/bridge'
import { service } from './operation'
import { tellFailure } from './prompts'
import { endRunningCalls, found, payload, request, provideSession, speakingAs } from './request'
import { CalledOff } from './response'
import { storage } from './storage'
import { recordingServices } from './testing/recordingServices'

vi.mock('./prompts')

const expired = vi.fn()
const wanted = service('homeUrl')
let services: Awaited<ReturnType<typeof recordingServices>>

beforeAll(async () => {
  // Every call says what it wants to be answered.
  services = await recordingServices(({ body }) => {
    const answer = JSON.parse(body || '{}')
    return answer.never ? new Promise(() => {}) : answer
  })
  window.desktop = { endpoints: services.endpoints } as DesktopBridge
  provideSession({ authorize: async () => true, expired })
})
afterAll(() => services.close())
beforeEach(() => {
  vi.clearAllMocks()
  vi.spyOn(console, 'error').mockReturnValue()
})

test.each([
  [{ code: 200, message: 'fine' }, 'passes', []],
  [{ code: 198, message: 'for the caller' }, 'passes', []],
  [{ code: 500, message: '查无此项目' }, 'passes', []],
  [{ code: 500, message: 'refused' }, 'is refused', ['refused']],
  [{ code: 500 }, 'is refused', ['操作失败，请稍后重试']],
  [{ code: 401, message: 'expired' }, 'is refused', ['expired']],
])('the answer %o %s', async (body, fate, told) => {
  await expect(wanted.post('/x')({ body })).resolves.toEqual(fate === 'passes' ? body : undefined)
  expect(vi.mocked(tellFailure).mock.calls).toEqual(told.map((text) => [text, 'message' in body]))
  expect(expired).toHaveBeenCalledTimes(body.code === 401 ? 1 : 0)
})

test.each(['<html>', '', null])('%j in place of an answer refuses a change, and that is told', async (body) => {
  await expect(wanted.post('/x', { success: [200, 0] })({ body })).resolves.toBeUndefined()
  expect(vi.mocked(tellFailure).mock.calls).toEqual([['操作失败，请稍后重试', false]])
})

test('what is null in an answer is missing, or an empty list or record, unless it is said to mean something', async () => {
  const data = {
    name: null,
    picList: null,
    storeProductResponse: null,
    tags: [null, { id: null, kind: 0 }],
    days: null,
  }
  const body = { code: 200, message: null, data }
  const read = { picList: [], storeProductResponse: {}, tags: [null, { kind: 0 }] }
  await expect(wanted.post('/x')({ body })).resolves.toStrictEqual({ code: 200, data: read })
  const meant = { code: 200, data: { ...read, days: null } }
  await expect(wanted.post('/x', { nulls: ['days'] })({ body })).resolves.toStrictEqual(meant)
})

test('what screens decide by and reckon with has one type, however it is written', async () => {
  const written = {
    refundStatus: '0',
    approveStatus: 2,
    parentId: '0',
    status: 'success',
    code: '0012',
    price: '29.90',
    freightAmount: '0.00',
    number: '20270101000000000001',
  }
  const read = { ...written, refundStatus: 0, approveStatus: '2', parentId: 0, price: 29.9, freightAmount: 0 }
  const body = { code: 200, data: [written] }
  await expect(wanted.post('/x')({ body })).resolves.toEqual({ code: 200, data: [read] })
})

test('what a screen goes on with must be there', async () => {
  const nothing = { body: { code: 200, data: null } }
  await expect(payload(wanted.post('/x')(nothing))).resolves.toBeNull()
  await expect(found(wanted.post('/x')(nothing), '获取详情失败')).rejects.toMatchObject({ reason: '获取详情失败' })
  // Screens may tell it as it is.
  await expect(found(wanted.post('/x')(nothing))).rejects.toThrow('操作失败，请稍后重试')
})

test('where only success will do, any other code is a failure, told even without words', async () => {
  const strict = wanted.post('/x', { strict: true })
  await expect(strict({ body: { code: 198 } })).rejects.toThrow('Error')
  expect(tellFailure).toHaveBeenCalledWith('Error', false)
  await expect(strict({ body: { code: 200 } })).resolves.toEqual({ code: 200 })
})

test('a caller that reads the codes itself gets them, and nobody else speaks', async () => {
  const body = { code: 401, message: 'refused' }
  await expect(wanted.post('/x', { showAllResponse: true })({ body })).resolves.toEqual(body)
  expect(tellFailure).not.toHaveBeenCalled()
  expect(expired).not.toHaveBeenCalled()
})

test.each([
  [{ status: 500, body: { message: 'out of order' } }, 'out of order', true],
  [{ status: 400, body: 'User not exists' }, '操作失败，请稍后重试', false],
])(
  'a failed transfer (%o) fails with its body, told unless the caller does that',
  async (answer, message, isReason) => {
    await expect(wanted.post('/x', { isNoError: true })(answer)).rejects.toMatchObject({ message, body: answer.body })
    expect(tellFailure).not.toHaveBeenCalled()
    await expect(wanted.post('/x')(answer)).rejects.toMatchObject({ message, body: answer.body })
    expect(tellFailure).toHaveBeenCalledWith(message, isReason)
  },
)

test('what a proxy before the services refuses as too large, by a page of HTML, tells so', async () => {
  const tooLarge = '内容过大，服务未接收'
  await expect(wanted.post('/x')({ status: 413, body: '<html>' })).rejects.toMatchObject({ reason: tooLarge })
  expect(tellFailure).toHaveBeenCalledWith(tooLarge, true)
})

test('signing out ends what is under way, without a word', async () => {
  const call = wanted.post('/x')({ body: { code: 200 } })
  endRunningCalls()
  await expect(call).rejects.toThrow(CalledOff)
  expect(tellFailure).not.toHaveBeenCalled()
  await expect(wanted.post('/x')({ body: { code: 200 } })).resolves.toEqual({ code: 200 })
})

const unknown = '没有收到结果，可能已经完成，请查看后再操作'

test('without an answer nobody knows whether something was changed', async () => {
  const lost = { status: 504, body: '<html>' }
  await expect(wanted.post('/x')(lost)).rejects.toMatchObject({ reason: unknown })
  expect(tellFailure).toHaveBeenLastCalledWith(unknown, true)
  await expect(wanted.find('/x')(lost)).rejects.toMatchObject({ reason: undefined })
})

test('another role tells what it has cut off, unless that was only asked', async () => {
  const before = services.calls.length
  const change = wanted
    .post('/x')({ never: true })
    .catch(() => undefined)
  const question = wanted.find('/x')({ never: true })
  await vi.waitFor(() => expect(services.calls).toHaveLength(before + 2))
  endRunningCalls({ tell: true })
  await Promise.all([change, expect(question).rejects.toThrow(CalledOff)])
  expect(vi.mocked(tellFailure).mock.calls).toEqual([[unknown, true]])
})

test("the platform's services learn who calls in what role, outside ones don't", async () => {
  storage.setText('cookie', 'im')
  storage.setRecord('role', { role: 'DESIGNER', orgId: 7 } as never)
  const seen = async (base: Parameters<typeof request>[0]['base']) => {
    await request({ method: 'GET', base, path: '/x', isNoError: true, showAllResponse: true })
    const { role, authcookie, rong_auth_cookie } = services.calls.at(-1)!.headers
    return { role, authcookie, rong_auth_cookie }
  }
  expect(await seen('homeUrl')).toEqual({ role: 'DESIGNER,7', rong_auth_cookie: 'im' })
  expect(await seen('mode_room')).toEqual({ role: 'DESIGNER,7', authcookie: 'im' })
  expect(await seen('launch_url')).toEqual({})
  expect(await seen(services.endpoints.production.IM as 'http://tasks')).toEqual({})
})

test('who is about to sign in is known by nothing stored, and ends nobody’s sign-in', async () => {
  storage.setText('cookie', 'im')
  storage.setRecord('role', { role: 'DESIGNER', orgId: 7 } as never)
  const given = new AbortController()
  const as = { headers: { userId: '12' }, signal: given.signal }
  const call = speakingAs(as, () => wanted.post('/x')({ body: { code: 401, message: 'refused' } }))
  endRunningCalls()
  expect(await call).toBeUndefined()
  const { userid, role, rong_auth_cookie } = services.calls.at(-1)!.headers
  expect([userid, role, rong_auth_cookie]).toEqual(['12', undefined, undefined])
  expect(expired).not.toHaveBeenCalled()

  const late = speakingAs(as, () => wanted.post('/x')({ body: { code: 200 } }))
  given.abort()
  await expect(late).rejects.toThrow(CalledOff)
})
