/*
 * Checks the bills over HTTP, with machines put into the world as if rented a while ago, so no
 * test has to wait. Both tests share one user and one world, so bills of the first are still
 * listed in the second. Asking for the cost records is what settles the machines that have ended.
 */
import { beforeAll, expect, test } from 'vitest'
import type { CostRecord, PayTime } from '#contract/records/cloud'
import type { Rows } from '#contract/records/rows'
import { servicesForTests } from '../../servicesForTests'
import { ask, type Person, signedIn } from '../../testClient'

const minute = 60_000
const services = servicesForTests()
let user: Person

beforeAll(async () => {
  user = await signedIn(services.url, '13800000001')
})

const send = async <T>(method: string, path: string, body?: object) =>
  (await ask<T>(`${services.url}/api/front/${path}`, method, user.login, body)).data as T
const balance = async () => Number((await send<{ nowMoney: string }>('GET', 'datahome/getUserYue')).nowMoney)

/** Rents a machine that began `ago` minutes ago, and was last touched then. */
async function rent(cid: string, ago: number, { playingtime = 600, idleLimit = 120 } = {}, use: object = { type: 2 }) {
  const then = Date.now() - ago * minute
  const { computers, streams } = services.world
  const times = { startTime: then, usedAt: then, playingtime: playingtime * minute, idleLimit: idleLimit * minute }
  // Added directly because the route for starting a use looks for a machine with this `cid` that
  // belongs to the user.
  computers.add({ cid, userId: String(user.id), ...times })
  await send('POST', 'seahorse/start', { cid, scene: 'pc', ...use })
  const stream = streams.find((one) => one.cid === cid)!
  // The route stamps the present time; without moving it back, the bill would cover no time at
  // all.
  streams.change(stream, { startTime: then })
}

test('machines that nobody gives back end by themselves, and what they cost leaves the wallet once', async () => {
  const before = await balance()
  await rent('left behind', 500)
  await rent('out of time', 90, { playingtime: 60 })
  await rent('still running', 30)
  const { list } = await send<Rows<CostRecord>>('GET', 'seahorse/costRecordPage')
  // The latest is first. `left behind` ended after 120 idle minutes, not 500: 2 hours at 1.2 make
  // 2.4. `out of time` reached its 60 minutes, and `still running` has no bill yet.
  expect(list.map(({ cid, playMinutes, costMoney }) => [cid, playMinutes, costMoney])).toEqual([
    ['out of time', 60, 1.2],
    ['left behind', 120, 2.4],
  ])
  expect(await balance()).toBeCloseTo(before - 3.6, 10)
})

test('a use that was paid with a phone is billed once, however late it begins, and is none of the free ones', async () => {
  const times = async () => (await send<PayTime>('GET', 'seahorse/findUserPayTime')).times
  // Uses up the three free ones, so that a free use can't hide a mistake in what follows.
  for (const cid of ['first', 'second', 'third']) await rent(cid, 0, {}, { type: 1 })
  const { outTradeNo } = await send<{ outTradeNo: string }>('POST', 'pay/paymentPlayGame')
  const pay = () => fetch(`${services.url}/pay/${outTradeNo}`, { method: 'POST', body: new URLSearchParams() })
  // Two notices of one payment at the same moment must count as one.
  await Promise.all([pay(), pay()])
  expect(await times()).toBe(0)
  await rent('paid', 200, {}, { type: 1, outTradeNo })
  // The number already belongs to the use before, so this one is charged to the wallet by time:
  // 120 minutes, 2.4.
  await rent('again', 200, {}, { type: 1, outTradeNo })
  const { list } = await send<Rows<CostRecord>>('GET', 'seahorse/costRecordPage')
  const bills = Object.fromEntries(list.map(({ cid, ...bill }) => [cid, bill]))
  expect(bills.paid).toMatchObject({ outTradeNo, costMoney: 9.9 })
  expect(bills.again).toMatchObject({ costMoney: 2.4 })
})
