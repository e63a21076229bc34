// @vitest-environment jsdom
import { mount } from '@vue/test-utils'
import { createPinia, setActivePinia } from 'pinia'
import { afterAll, afterEach, beforeAll, beforeEach, describe, expect, test, vi } from 'vitest'
import { effectScope } from 'vue'
import type { DesktopBridge } from '#contract/bridge'
import { usePayCode } from '@/components/payment/usePayCode'
import { provideSession } from '@/core/request'
import { storage } from '@/core/storage'
import { recordingServices } from '@/core/testing/recordingServices'
import { hearTime } from '@/core/timing/clocks'
import { useCountDown } from '@/core/timing/useTimers'
import { hotWords } from '@/services/buyerMallApi'
import { authorize } from '@/session/signIn/tokens'
import PaymentBar from './PaymentBar.vue'

vi.mock('@/core/prompts')

const minute = 60_000
const hour = 60 * minute
/**
 * Taken before the fake timers replace `Date`, so it goes on telling the real time: it serves as
 * the services' clock, which `setSystemTime` can't move.
 */
const now = Date.now

/** What becomes of a computer's clock while the workbench is open. The other one, which nobody sets, stands still in sleep. */
const clocks = [
  { clock: 'is set an hour ahead', wrong: hour },
  { clock: 'is set back by ten minutes', wrong: -10 * minute },
  { clock: 'is set back by an hour', wrong: -hour },
  { clock: 'has slept for fourteen hours', slept: 14 * hour },
]

let services: Awaited<ReturnType<typeof recordingServices>>
const expired = vi.fn()
let secondsLeft = 0

/**
 * Three parts joined by dots, of which the middle one holds `exp` in whole seconds; `lasts` reads
 * that part back.
 */
const issued = (lifetime: number) => `x.${btoa(JSON.stringify({ exp: Math.floor((now() + lifetime) / 1000) }))}.x`
const lasts = (token: string) => JSON.parse(atob(token.split('.')[1]!)).exp > now() / 1000

beforeAll(async () => {
  services = await recordingServices(({ path, headers }) => {
    if (path === '/buyer/lxu/checkMemberAndAutoLogin')
      return { body: { code: 200, result: { accessToken: issued(hour), refreshToken: '' } } }
    // A request without a token counts as one with a fresh token; a lapsed token gets 401.
    if (!lasts(String(headers.accesstoken ?? issued(hour)))) return { body: { code: 401 } }
    return { body: { code: 200, result: path.endsWith('/getPlacePreOrderTime') ? secondsLeft : undefined } }
  })
  window.desktop = { endpoints: services.endpoints } as DesktopBridge
  provideSession({ authorize, expired })
})
afterAll(() => services.close())
beforeEach(() => {
  // `setTimeout` stays real; dates, `performance` and intervals move only when the test or
  // `vi.waitFor` moves them.
  vi.useFakeTimers({ toFake: ['Date', 'performance', 'setInterval', 'clearInterval'], now: now() })
  setActivePinia(createPinia())
  storage.setText('accessToken', issued(hour))
  hearTime(new Date())
})
afterEach(() => void vi.useRealTimers())

describe.each(clocks)('a computer whose clock $clock', ({ wrong = 0, slept = 0 }) => {
  // Moves `Date` but neither `performance.now()` nor an interval, so to the page a sleep looks
  // like a clock set ahead.
  const change = () => vi.setSystemTime(Date.now() + wrong + slept)

  // -5 is a token that lapsed five minutes ago: it has to be renewed without signing anybody out.
  test.each([50, -5])('signs nobody out whose token lasts for %i minutes', async (minutes) => {
    storage.setText('accessToken', issued(minutes * minute))
    change()
    // As after a start: what the services' clock says isn't known yet.
    hearTime(new Date())
    // Whatever renewal these two need is dropped from the record below, so the third call has to
    // succeed with one request.
    await Promise.all([hotWords(), hotWords()])
    services.calls.length = 0
    expect(await hotWords()).toEqual({ code: 200 })
    expect(services.calls).toHaveLength(1)
    expect(expired).not.toHaveBeenCalled()
  })

  test('tells as long as the services do that an order can be paid', async () => {
    secondsLeft = 1700
    const bar = mount(PaymentBar, { props: { preOrderSn: '1', amount: 1 } })
    await vi.waitFor(() => expect(bar.text()).toContain('28分20秒'))
    change()
    // After one second the bar could count from 1700 to 28分19秒 by itself; 28分10秒 is 1690, so it
    // has to ask the services again.
    secondsLeft = slept ? 0 : 1690
    vi.advanceTimersByTime(1000)
    const told = () => [bar.emitted('lapsed')?.length, /\d+分\d+秒/.exec(bar.text())?.[0]]
    await vi.waitFor(() => expect(told()).toEqual(slept ? [1, '0分00秒'] : [undefined, '28分10秒']))
    bar.unmount()
  })

  test('lets codes lapse in time', async () => {
    const scope = effectScope()
    const [code, sms] = scope.run(() => [usePayCode(() => {}), useCountDown()] as const)!
    await code.take(async () => ({ codeUrl: 'x', isPaid: async () => false }))
    sms.start(60)
    change()
    vi.advanceTimersByTime(2000)
    // What nobody can tell from sleep shortens the time, and nothing lengthens it.
    expect([code.state, sms.left]).toEqual(wrong < 0 ? ['payable', 58] : ['lapsed', 0])
    // With the two seconds above, 62 have passed, more than the 60 that were started, wherever the
    // clock was set.
    vi.advanceTimersByTime(minute)
    expect(sms.left).toBe(0)
    // 30 minutes and 2 seconds in all: by then an unpaid code has lapsed even where the clock went
    // back.
    vi.advanceTimersByTime(29 * minute)
    expect(code.state).toBe('lapsed')
    scope.stop()
  })
})
