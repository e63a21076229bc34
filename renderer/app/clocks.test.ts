// @vitest-environment jsdom
import { createPinia, setActivePinia } from 'pinia'
import { afterAll, afterEach, beforeAll, beforeEach, describe, expect, test, vi } from 'vitest'
import type { DesktopBridge } from '#contract/bridge'
import { provideSignIn } from '@/core/request'
import { storage } from '@/core/storage'
import { recordingServices } from '@/core/testing/recordingServices'
import { hearTime } from '@/core/timing/clocks'
import { hotWords } from '@/services/buyerMallApi'
import { authorize } from '@/session/signIn/tokens'

vi.mock('@/core/prompts')

const minute = 60_000
const hour = 60 * minute
const now = Date.now

/** What was the matter with the computer's clock since the services were last heard. */
const clocks = [
  { clock: 'is an hour ahead', wrong: hour },
  { clock: 'is ten minutes slow', wrong: -10 * minute },
  { clock: 'is an hour slow', wrong: -hour },
  { clock: 'woke up after fourteen hours', slept: 14 * hour },
]

let services: Awaited<ReturnType<typeof recordingServices>>
const expired = vi.fn()
const issued = (name: string, lifetime: number) =>
  `${name}.${btoa(JSON.stringify({ exp: Math.floor((now() + lifetime) / 1000) }))}.x`
const lasts = (token: string) => JSON.parse(atob(token.split('.')[1]!)).exp > now() / 1000

beforeAll(async () => {
  services = await recordingServices(({ path, headers }) => {
    if (path.startsWith('/buyer/lxu'))
      return { body: { code: 200, result: { accessToken: issued('new', hour), refreshToken: '' } } }
    return { body: { code: lasts(String(headers.accesstoken)) ? 200 : 401 } }
  })
  window.desktop = { endpoints: services.endpoints } as DesktopBridge
  provideSignIn({ authorize, expired })
})
afterAll(() => services.close())
beforeEach(() => setActivePinia(createPinia()))
afterEach(() => void vi.useRealTimers())

describe.each(clocks)('a computer whose clock $clock', ({ wrong = 0, slept = 0 }) => {
  beforeEach(() => {
    vi.useFakeTimers({ toFake: ['Date'], now: now() + wrong - slept })
    hearTime(new Date())
    vi.setSystemTime(now() + wrong)
  })

  test.each([50, -5])('signs nobody out whose token lasts for %i minutes', async (minutes) => {
    storage.setText('accessToken', issued('old', minutes * minute))
    await Promise.all([hotWords(), hotWords()])
    services.calls.length = 0
    expect(await hotWords()).toEqual({ code: 200 })
    expect(services.calls).toHaveLength(1)
    expect(expired).not.toHaveBeenCalled()
  })
})
