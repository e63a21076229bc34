// @vitest-environment jsdom
import { createPinia, setActivePinia } from 'pinia'
import { afterAll, beforeAll, beforeEach, expect, onTestFinished, test, vi } from 'vitest'
import type { DesktopBridge } from '#contract/bridge'
import { tellFailure, toast } from '@/core/prompts'
import { endRunningCalls, provideSession, type RequestFailure } from '@/core/request'
import { storage } from '@/core/storage'
import { recordingServices } from '@/core/testing/recordingServices'
import { hotWords } from '@/services/buyerMallApi'
import { cityListTree } from '@/services/dictApi'
import { payment } from '@/services/rechargeApi'
import { findTagsByCate } from '@/services/storeGoodsApi'
import { useAccount } from '../account'
import { signInExpired } from './signOut'
import { authorize, takeSellerToken, retryWithTokens } from './tokens'

vi.mock('@/core/prompts')
vi.mock('./signOut')

const hour = 3600
const lasting = (seconds: number, name = 'old') =>
  `${name}.${btoa(JSON.stringify({ exp: Math.floor(Date.now() / 1000) + seconds }))}.x`
const pair = (name: string) => ({
  body: { code: 200, result: { accessToken: lasting(hour, name), refreshToken: `${name}-refresh` } },
})
const refused = { body: { code: 500 } }

interface Answer {
  status?: number
  body: unknown
}

let services: Awaited<ReturnType<typeof recordingServices>>
/** What a path is answered with, when it isn't simply code 200. */
let answers: Record<string, Answer | (() => Promise<Answer>)>

beforeAll(async () => {
  services = await recordingServices(({ path }) => {
    const answer = answers[path] ?? { body: { code: 200 } }
    return typeof answer === 'function' ? answer() : answer
  })
  const request = async (_: string, text: unknown) => String(text).replace('protected:', '')
  window.desktop = { endpoints: services.endpoints, request } as DesktopBridge
  provideSession({ authorize, expired: signInExpired })
})
afterAll(() => services.close())
beforeEach(() => {
  localStorage.clear()
  setActivePinia(createPinia())
  services.calls.length = 0
  answers = {}
  vi.clearAllMocks()
})

const paths = () => services.calls.map(({ path }) => path)
const last = () => services.calls.at(-1)!

test('calls that find the same token due renew it once and all go out with the new one', async () => {
  storage.setText('accessToken', lasting(60))
  storage.setText('refreshToken', 'due')
  answers['/buyer/passport/member/refresh/due'] = pair('new')

  await Promise.all([hotWords(), hotWords(), hotWords()])

  expect(paths()).toEqual(['/buyer/passport/member/refresh/due', ...Array(3).fill('/buyer/goods/goods/hot-words')])
  expect(services.calls.slice(1).map(({ headers }) => headers.accesstoken)).toEqual(
    Array(3).fill(storage.text('accessToken')),
  )
  expect(storage.text('accessToken')).toMatch(/^new/)
  expect(storage.text('refreshToken')).toBe('new-refresh')
})

test('calls that find several kinds of token expired renew each once, one after another, and all go out', async () => {
  const sources = {
    accessToken: '/buyer/lxu/checkMemberAndAutoLogin',
    managerAccessToken: '/manager/lxu/managerLogin',
    access_Token: '/store/lxu/storeLogin',
  } as const
  let renewing = 0
  for (const [stored, path] of Object.entries(sources)) {
    storage.setText(stored as keyof typeof sources, lasting(-60))
    answers[path] = async () => {
      expect(renewing++).toBe(0)
      await new Promise((later) => setTimeout(later, 20))
      renewing--
      return pair('new')
    }
  }

  await Promise.all(Array.from({ length: 15 }, (_, index) => [hotWords, payment, findTagsByCate][index % 3]!()))

  const renewals = Object.values(sources)
  expect(
    paths()
      .filter((path) => renewals.includes(path as never))
      .sort(),
  ).toEqual([...renewals].sort())
  const sent = services.calls.filter(({ path }) => !renewals.includes(path as never))
  expect(sent.map(({ headers }) => headers.accesstoken)).toEqual(Array(15).fill(expect.stringMatching(/^new/)))
})

const expiry = { message: '登录已过期' }
test.each<[string, refusal: Answer, outcome: string]>([
  ['by the code of the answer', { body: { code: 401, ...expiry } }, 'the sign-in has ended'],
  ['by its status', { status: 401, body: expiry }, 'the sign-in has ended'],
  ['as not allowed', { status: 403, body: { message: '没有权限' } }, '没有权限'],
])('a token that is refused %s is renewed once; after that it counts', async (_, refusal, outcome) => {
  storage.setText('accessToken', lasting(hour))
  answers['/buyer/lxu/checkMemberAndAutoLogin'] = pair('new')
  answers['/buyer/goods/goods/hot-words'] = async () => (last().headers.accesstoken === old ? refusal : { body: found })
  const [old, found] = [storage.text('accessToken'), { code: 200, result: ['sofa'] }]
  await expect(hotWords()).resolves.toEqual(found)
  expect(tellFailure).not.toHaveBeenCalled()

  answers['/buyer/goods/goods/hot-words'] = refusal
  services.calls.length = 0
  const answer = await hotWords().catch(({ reason }: RequestFailure) => reason)
  expect(answer ?? (vi.mocked(signInExpired).mock.calls.length && 'the sign-in has ended')).toBe(outcome)
  expect(paths().filter((path) => path.endsWith('hot-words'))).toHaveLength(2)
})

test('a renewal that answers after the sign-in has ended changes nothing, and holds nobody up', async () => {
  storage.setText('accessToken', lasting(60, 'former'))
  storage.setText('refreshToken', 'due')
  let answer = () => {}
  answers['/buyer/passport/member/refresh/due'] = () =>
    new Promise((resolve) => (answer = () => resolve(pair('former'))))
  const former = hotWords().catch(() => 'ended')
  await vi.waitFor(() => expect(paths()).toHaveLength(1))

  endRunningCalls()
  storage.setText('accessToken', lasting(60, 'latter'))
  storage.setText('refreshToken', '')
  answers['/buyer/lxu/checkMemberAndAutoLogin'] = pair('renewed')
  await hotWords()
  answer()

  expect(await former).toBe('ended')
  expect(last().headers.accesstoken).toMatch(/^renewed/)
  expect(storage.text('accessToken')).toMatch(/^renewed/)
})

test('a renewal that answers after another window has taken another role keeps nothing of the former one', async () => {
  storage.setText('lxuUid', '11')
  answers['/manager/lxu/managerLogin'] = async () => {
    storage.setText('lxuUid', '12')
    return pair('former')
  }
  await expect(payment()).rejects.toThrow('服务暂时不可用')
  expect(storage.text('managerAccessToken')).toBe('')
})

test('a call that begins as its sign-in ends fetches no token', async () => {
  const late = hotWords().catch(() => 'ended')
  endRunningCalls()
  expect(await late).toBe('ended')
  expect(paths()).toEqual([])
})

test('a buyer whose renewal is refused signs in again', async () => {
  storage.setText('accessToken', lasting(60))
  storage.setText('refreshToken', 'due')
  storage.setText('cookie', 'im')
  answers['/buyer/passport/member/refresh/due'] = { body: { code: 401, message: '登录已过期' } }
  answers['/buyer/lxu/checkMemberAndAutoLogin'] = pair('new')

  await hotWords()
  expect([tellFailure, signInExpired].map((told) => vi.mocked(told).mock.calls.length)).toEqual([0, 0])

  expect(paths().slice(0, 2)).toEqual(['/buyer/passport/member/refresh/due', '/buyer/lxu/checkMemberAndAutoLogin'])
  expect(services.calls[1]!.headers.authcookie).toBe('im')
  expect(last().headers).toMatchObject({ accesstoken: storage.text('accessToken') })
  expect(last().headers).not.toHaveProperty('rong_auth_cookie')
})

test('a renewal that fails holds nobody up', async () => {
  storage.setText('access_Token', lasting(60))
  answers['/store/lxu/storeLogin'] = { status: 500, body: {} }
  answers['/buyer/lxu/checkMemberAndAutoLogin'] = pair('new')

  await Promise.all([findTagsByCate(), findTagsByCate()])
  await hotWords()

  expect(last().headers.accesstoken).toMatch(/^new/)
})

test('a call whose token has run out and is not renewed fails, ends no sign-in, and can be tried again', async () => {
  storage.setText('AuthoriZation', 'signed-in')
  storage.setText('accessToken', lasting(-60))
  for (const answer of [{ status: 500, body: {} }, refused]) {
    answers['/buyer/lxu/checkMemberAndAutoLogin'] = answer
    await expect(hotWords()).rejects.toThrow(/服务暂时不可用|500/)
  }
  answers['/buyer/lxu/checkMemberAndAutoLogin'] = pair('new')
  await hotWords()

  expect(paths()).toEqual([...Array(3).fill('/buyer/lxu/checkMemberAndAutoLogin'), '/buyer/goods/goods/hot-words'])
  expect(signInExpired).not.toHaveBeenCalled()
})

test('a renewal that is never answered is given up after half a minute, and the next call tries anew', async () => {
  vi.useFakeTimers({ toFake: ['setTimeout'] })
  onTestFinished(() => void vi.useRealTimers())
  storage.setText('access_Token', lasting(-60))
  answers['/store/lxu/storeLogin'] = () => new Promise(() => {})
  answers['/buyer/lxu/checkMemberAndAutoLogin'] = pair('new')

  const call = findTagsByCate().catch(({ message }: Error) => message)
  const other = hotWords()
  await vi.waitFor(() => expect(paths()).toEqual(['/store/lxu/storeLogin']))
  await vi.advanceTimersByTimeAsync(30_000)
  expect(await call).toContain('服务暂时不可用')
  expect(tellFailure).toHaveBeenCalledWith('服务暂时不可用，请稍后重试', false)
  await other
  expect(last().headers.accesstoken).toMatch(/^new/)

  answers['/store/lxu/storeLogin'] = pair('new')
  await findTagsByCate()
  expect(last().path).toBe('/store/goods/category/findTagsByCate')
})

test("a seller's first token comes with the sign-in or when something is tried again, a manager's when it is needed", async () => {
  answers['/manager/lxu/managerLogin'] = pair('manager')
  storage.setText('AuthoriZation', 'signed-in')
  storage.setText('lxuUid', 12)

  await payment()
  expect(paths()).toEqual(['/manager/lxu/managerLogin', '/api/front/yue/pay/payment'])
  expect(last().headers).toMatchObject({
    accesstoken: storage.text('managerAccessToken'),
    'authori-zation': 'signed-in',
    userid: '12',
  })

  answers['/store/goods/category/findTagsByCate'] = { body: { code: 401, message: '登录已过期' } }
  await findTagsByCate()
  expect(vi.mocked(toast).mock.calls).toEqual([['error', '商城 卖方token 未返回']])
  expect(paths()).toHaveLength(3)
  // The user is signed in, and the mall alone doesn't know them.
  expect(signInExpired).not.toHaveBeenCalled()

  answers['/store/lxu/storeLogin'] = pair('seller')
  await retryWithTokens(findTagsByCate)
  expect(last().headers.accesstoken).toMatch(/^seller/)

  // What one sign-in lacked says nothing about the next.
  storage.setText('access_Token', '')
  await findTagsByCate()
  const before = paths()
  endRunningCalls()
  await retryWithTokens(() => {})
  expect(paths()).toEqual(before)
})

test('a token that nobody can read keeps the call from being sent', async () => {
  storage.setText('accessToken', 'x.y.z')
  await expect(hotWords()).rejects.toThrow('decoded')
  expect(tellFailure).toHaveBeenCalledOnce()
  expect(paths()).toEqual([])
})

const account = (lxuUid: number) => ({
  body: { code: 200, data: { chooseRole: [{ lxuUid, role: 'DESIGNER', adminToken: lasting(24 * hour, 'new') }] } },
})

test('the back-office token is renewed half a day ahead, by a new sign-in with the saved form', async () => {
  storage.setRecord('loginForm', { account: 'lan', pwd: 'protected:secret' })
  storage.setText('lxuUid', 12)
  answers['/api/admin/loginForIm'] = account(12)

  storage.setText('article_Token', lasting(13 * hour))
  await cityListTree()
  expect(paths()).toEqual(['/api/admin/system/city/list/tree'])

  storage.setText('article_Token', lasting(11 * hour))
  await cityListTree()
  expect(JSON.parse(services.calls[1]!.body)).toEqual({ account: 'lan', pwd: 'secret' })
  expect(last().headers['authori-zation']).toMatch(/^new/)
  expect(useAccount().user?.desc).toBe('DESIGNER')
})

test("another account's saved form changes nothing; once the token is refused, the user signs in again", async () => {
  storage.setRecord('loginForm', { account: 'somebody else', pwd: 'secret' })
  storage.setText('lxuUid', 12)
  answers['/api/admin/loginForIm'] = account(99)

  storage.setText('article_Token', lasting(hour))
  await cityListTree()
  expect(last().headers['authori-zation']).toMatch(/^old/)
  expect(useAccount().user).toBeUndefined()
  expect(signInExpired).not.toHaveBeenCalled()

  answers['/api/admin/system/city/list/tree'] = { body: { code: 401 } }
  await cityListTree()
  expect(signInExpired).toHaveBeenCalled()
})

test.each([
  ['of the user', { sub: '4' }, true],
  ['that names nobody', {}, true],
  ["of somebody else's", { sub: '5' }, false],
  ['that has expired', { sub: '4', exp: 1 }, false],
  ['that is none', undefined, false],
])("a seller's token %s that came with a link", (_, claims, taken) => {
  const token = (record: object) => `x.${btoa(JSON.stringify({ exp: 9_999_999_999, ...record }))}.x`
  const old = token({ sub: '4' })
  const brought = claims ? token(claims) : 'none'
  storage.setText('access_Token', old)
  expect(takeSellerToken(brought)).toBe(taken)
  expect(storage.text('access_Token')).toBe(taken ? brought : old)
})
