// @vitest-environment jsdom
import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, expect, test, vi } from 'vitest'
import type { DesktopBridge } from '#contract/bridge'
import type { LoginUser, Role } from '#contract/records/account'
import { bus } from '@/core/bus'
import { mustConfirm } from '@/core/prompts'
import { currentSignIn, RequestFailure } from '@/core/request'
import { storage } from '@/core/storage'
import { getDataHomeMenus, imUserLogin, registImUser, storeLogin, userSelectRole } from '@/services/accountImApi'
import { checkMemberAndAutoLogin } from '@/services/buyerMallApi'
import { useAccount } from '../account'
import { hasTyped, mayEnd } from '../pages/leaving'
import { router } from '../pages/router'
import { completeSignIn } from './signIn'
import { interrupted, isSignedIn, mustSignIn, signInExpired, signOut } from './signOut'
import { useTabs } from '../pages/tabs'
import { useWorkMenu } from '../workMenu'

vi.mock('@/services/accountImApi')
vi.mock('@/services/buyerMallApi')
vi.mock('@/core/prompts')
vi.mock('../pages/leaving', async (load) => ({ ...(await load<object>()), hasTyped: vi.fn(), mayEnd: vi.fn() }))

const role = (lxuUid: number) =>
  ({ lxuUid, roleId: lxuUid * 10, role: 'DESIGNER', adminToken: `admin ${lxuUid}` }) as Role
const user: LoginUser = { code: 1000, token: 'token', lxuUid: 1, chooseRole: [role(11), role(12)] }
const admitted = { user, account: '13800000001' }
const pair = (name: string) => ({ code: 200, result: { accessToken: name, refreshToken: `${name} refresh` } })
const session = { code: 200, result: { rongCloudToken: 'im', rong_auth_cookie: 'cookie' } }

beforeEach(async () => {
  vi.resetAllMocks()
  localStorage.clear()
  setActivePinia(createPinia())
  window.desktop = { endpoints: { is_test: '0' } } as unknown as DesktopBridge
  for (const path of ['/', '/login']) router.addRoute({ path, component: {} })
  await router.push('/login')
  vi.mocked(imUserLogin).mockResolvedValue(session)
  vi.mocked(checkMemberAndAutoLogin).mockResolvedValue(pair('buyer'))
  vi.mocked(storeLogin).mockResolvedValue(pair('seller'))
  vi.mocked(userSelectRole).mockResolvedValue({ code: 200 })
  vi.mocked(mayEnd).mockResolvedValue(true)
  vi.mocked(mustConfirm).mockResolvedValue(undefined)
})

test('a chosen role is taken up everywhere, then the workbench opens anew', async () => {
  const opened = vi.fn<() => void>()
  const before = currentSignIn()
  bus.once('selectRole', opened)
  storage.setText('userAccount', 'somebody else')
  storage.setRecord('search-history', ['沙发'])
  expect(await completeSignIn(admitted, '12', 'sign-in')).toBe(true)

  expect(isSignedIn()).toBe(true)
  expect(useAccount().user?.desc).toBe('DESIGNER')
  expect(localStorage).toMatchObject({
    lxuUid: '12',
    article_Token: 'admin 12',
    cookie: 'cookie',
    accessToken: 'buyer',
    refreshToken: 'buyer refresh',
    access_Token: 'seller',
    refresh_Token: 'seller refresh',
  })
  expect(storage.record('loginCache')).toEqual({ '13800000001': { lastLoginUid: 12, defaultLoginUid: '' } })
  expect(userSelectRole).toHaveBeenCalledWith({ roleId: 120 })
  expect([opened.mock.calls.length, router.currentRoute.value.path]).toEqual([1, '/'])
  expect(before.aborted).toBe(true)
  expect(storage.record('search-history')).toBeUndefined()
})

test('what the mall refuses is missing, and nothing of the former role stands in for it', async () => {
  await completeSignIn(admitted, 11, 'sign-in')
  storage.setText('managerAccessToken', 'manager 11')
  vi.mocked(getDataHomeMenus).mockResolvedValue({ code: 200, data: [{ id: 1 }] } as never)
  await useWorkMenu().getWorkMenus()
  useTabs().addTab({ name: '设置', path: '/chat/setting', query: {} })
  vi.mocked(checkMemberAndAutoLogin).mockRejectedValue(new RequestFailure('no answer'))
  expect(await completeSignIn(admitted, 12, 'switch')).toBe(true)

  expect(isSignedIn()).toBe(true)
  const tokens = ['accessToken', 'access_Token', 'managerAccessToken', 'article_Token'] as const
  expect(tokens.map(storage.text)).toEqual(['', '', '', 'admin 12'])
  expect([useTabs().tabs, useWorkMenu().workMenus]).toEqual([[], []])
})

test.each([
  ['made known to messaging, once', { code: 200 }, 2],
  ['told when that fails', undefined, 1],
])('a user without messaging is %s, and stays who they were', async (_, registered, logins) => {
  await completeSignIn(admitted, 11, 'sign-in')
  const before = Object.entries(localStorage)
  vi.mocked(imUserLogin).mockReset().mockRejectedValue(new RequestFailure('User not exists', 'User not exists'))
  vi.mocked(registImUser).mockResolvedValue(registered)
  expect(await completeSignIn(admitted, 12, 'switch')).toBe(false)
  expect([vi.mocked(imUserLogin).mock.calls.length, vi.mocked(registImUser).mock.calls.length]).toEqual([logins, 1])
  expect(Object.entries(localStorage)).toEqual(before)
})

test('who has typed something finds it when they sign in again, and nobody else takes it away unasked', async () => {
  await completeSignIn(admitted, 11, 'sign-in')
  useTabs().addTab({ name: '设置', path: '/chat/setting', query: {} })
  vi.mocked(hasTyped).mockReturnValue(true)
  await signInExpired()
  expect([isSignedIn(), interrupted.value, router.currentRoute.value.path]).toEqual([false, '11', '/'])

  vi.mocked(mayEnd).mockResolvedValue(false)
  expect(await completeSignIn(admitted, 12, 'sign-in')).toBe(false)
  expect(interrupted.value).toBe('11')

  const renewed = vi.fn<() => void>()
  const stop = bus.on('selectRole', renewed)
  expect(await completeSignIn(admitted, 11, 'sign-in')).toBe(true)
  stop()
  expect([isSignedIn(), interrupted.value, useTabs().tabs.length]).toEqual([true, undefined, 1])
  expect(renewed).not.toHaveBeenCalled()
})

test.each(['reads it', 'leaves it'])(
  'who is told to sign in while they do, and %s, gets in all the same',
  async (how) => {
    const untilTakenBack: typeof mustConfirm = (_, { until } = {}) =>
      new Promise((done) => until?.addEventListener('abort', () => done()))
    if (how === 'leaves it') vi.mocked(mustConfirm).mockImplementation(untilTakenBack)
    const signIn = completeSignIn(admitted, 11, 'sign-in')
    await Promise.all([signIn, mustSignIn('您还没有登录，请先登录')])
    expect([isSignedIn(), router.currentRoute.value.path]).toEqual([true, '/'])
  },
)

test('signing out keeps the machine’s memory and leads to the sign-in page', async () => {
  await completeSignIn(admitted, 12, 'sign-in')
  await signOut()
  expect(Object.keys(localStorage).sort()).toEqual(['flatMenuRoutes', 'loginCache', 'rongCloudToken', 'userAccount'])
  expect([useAccount().user, router.currentRoute.value.path]).toEqual([undefined, '/login'])
  // A service may still refuse what was asked before.
  await signInExpired()
  expect(mustConfirm).not.toHaveBeenCalled()
})

test('what a lost sign-in cuts off is told as with another role, what the user gave up by signing out is not', async () => {
  const whyEnded = async (end: () => unknown) => {
    await completeSignIn(admitted, 11, 'sign-in')
    const signIn = currentSignIn()
    await end()
    return signIn.reason as Error
  }
  const told = await whyEnded(() => completeSignIn(admitted, 12, 'switch'))
  for (const typed of [true, false]) {
    vi.mocked(hasTyped).mockReturnValue(typed)
    expect(await whyEnded(signInExpired)).toBe(told)
  }
  expect(await whyEnded(signOut)).not.toBe(told)
})
