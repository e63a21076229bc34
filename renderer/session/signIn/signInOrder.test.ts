// @vitest-environment jsdom
import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, expect, test, vi } from 'vitest'
import type { DesktopBridge } from '#contract/bridge'
import type { LoginUser, Role } from '#contract/records/account'
import { type Caller, RequestFailure } from '@/core/request'
import { storage } from '@/core/storage'
import { useAccount } from '../account'
import { router } from '../pages/router'
import { completeSignIn } from './signIn'
import { signOut } from './signOut'

/** Whoever speaks at the moment, as the services would see it. */
const speaker = vi.hoisted(() => ({ name: '', signal: new AbortController().signal }))
/** What the services, or the user with something typed, make of a sign-in; and which of them have been answered. */
const world = vi.hoisted(() => ({ fates: {} as Record<string, Fate>, open: {} as Record<string, () => void> }))
type Fate = 'succeeds' | 'fails' | 'is declined'

vi.mock('@/core/prompts')
vi.mock('@/core/request', async (load) => ({
  ...(await load<object>()),
  speakingAs: ({ headers, signal }: Caller, call: () => unknown) => {
    const name = (headers['Authori-zation'] ?? headers.authCookie ?? '').split(' ')[0]!
    Object.assign(speaker, { name, signal })
    return call()
  },
}))
vi.mock('../pages/leaving', async (load) => ({
  ...(await load<object>()),
  mayEnd: async () => world.fates[speaker.name] !== 'is declined',
}))
function tokens(kind: string) {
  return async () => {
    const { name } = speaker
    return { code: 200, result: { accessToken: `${name} ${kind}`, refreshToken: `${name} ${kind} refresh` } }
  }
}
vi.mock('@/services/buyerMallApi', () => ({ checkMemberAndAutoLogin: tokens('buyer') }))
vi.mock('@/services/accountImApi', () => ({
  async imUserLogin() {
    const { name, signal } = speaker
    await new Promise<void>((answer, end) => {
      world.open[name] = answer
      signal.addEventListener('abort', () => end(new RequestFailure('canceled')))
    })
    // Mall and user come next, for the one that was answered.
    Object.assign(speaker, { name, signal })
    if (world.fates[name] === 'fails') throw new RequestFailure('no answer')
    return { code: 200, result: { rongCloudToken: `${name} im`, rong_auth_cookie: `${name} cookie` } }
  },
  storeLogin: tokens('seller'),
  userSelectRole: async () => undefined,
}))

/** All orders of these steps in which nobody is answered before they have begun. */
function orders(steps: string[]): string[][] {
  if (!steps.length) return [[]]
  return steps.flatMap((step, at) => {
    const rest = steps.toSpliced(at, 1)
    return step.startsWith('answer') && rest.includes(step.replace('answer', 'begin'))
      ? []
      : orders(rest).map((order) => [step, ...order])
  })
}
const fates: Fate[] = ['succeeds', 'fails', 'is declined']
const everyOrder = orders(['begin A', 'answer A', 'begin B', 'answer B', 'sign out'])

const ids = { before: 1, A: 2, B: 3 }
function signIn(name: keyof typeof ids) {
  const lxuUid = ids[name]
  const role = { lxuUid, role: 'DESIGNER', adminToken: `${name} admin` } as Role
  const user = { token: `${name} login`, lxuUid, chooseRole: [role] } as LoginUser
  return completeSignIn({ user, account: `${name} account` }, lxuUid, 'sign-in')
}

/** The one whose all that is stored is; a mixture has several names. */
function identity() {
  const keys = ['userAccount', 'AuthoriZation', 'cookie', 'rongCloudToken', 'article_Token'] as const
  const mall = ['accessToken', 'refreshToken', 'access_Token', 'refresh_Token'] as const
  const texts = [...keys, ...mall].map(storage.text)
  const uids = [storage.text('lxuUid'), storage.record('role')?.lxuUid, useAccount().user?.chooseRole?.[0]?.lxuUid]
  const named = uids.map((id) => Object.entries(ids).find(([, known]) => known === Number(id))?.[0] ?? '')
  return [...new Set([...texts.map((text) => text.split(' ')[0]), ...named])].join(' and ')
}

beforeEach(async () => {
  localStorage.clear()
  setActivePinia(createPinia())
  window.desktop = { endpoints: { is_test: '0' } } as unknown as DesktopBridge
  for (const path of ['/', '/login']) router.addRoute({ path, component: {} })
  await router.push('/login')
})

test.each(fates.flatMap((a) => fates.map((b) => [a, b] as const)))(
  'in every order there is one identity at the end, when A %s and B %s',
  async (A, B) => {
    world.fates = { A, B }
    for (const order of everyOrder) {
      world.fates.before = 'succeeds'
      const begun = signIn('before')
      await vi.waitFor(() => world.open.before!())
      await begun
      let [here, latest] = ['before', '']
      const running: Record<string, Promise<unknown>> = {}
      for (const step of order) {
        const name = step.split(' ')[1] as 'A' | 'B'
        if (step === 'sign out') {
          await signOut()
          storage.remove('rongCloudToken')
          storage.remove('userAccount')
          ;[here, latest] = ['', '']
        } else if (step.startsWith('begin')) {
          running[name] = signIn(name)
          latest = name
        } else {
          world.open[name]!()
          await running[name]
          if (latest === name && world.fates[name] === 'succeeds') here = name
          if (latest === name) latest = ''
        }
        expect({ order, identity: identity() }).toEqual({ order, identity: here })
      }
    }
  },
)
