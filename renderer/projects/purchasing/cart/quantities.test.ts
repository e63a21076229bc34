// @vitest-environment jsdom
import { effectScope } from 'vue'
import { afterAll, beforeAll, expect, test, vi } from 'vitest'
import type { DesktopBridge } from '#contract/bridge'
import { usePagedList } from '@/core/lists/usePagedList'
import { recordingServices } from '@/core/testing/recordingServices'
import { payload } from '@/core/response'
import { queryProjectProductChild } from '@/services/projectApi'
import { storeQuantity, withUnderway } from './quantities'

vi.mock('@/core/prompts')

/** What the services hold. They answer as things are when they are asked, and each answer waits until it is let go. */
let stored = 4
let refuses = false
const answers: Record<string, () => void> = {}
const leave = async (...names: string[]) => {
  for (const name of names) {
    await vi.waitFor(() => expect(answers).toHaveProperty(name))
    answers[name]!()
    delete answers[name]
  }
}
let services: Awaited<ReturnType<typeof recordingServices>>
beforeAll(async () => {
  let lists = 0
  services = await recordingServices(async ({ path, query }) => {
    const isList = path.endsWith('queryProjectProductChild')
    if (!isList && !refuses) stored = Number(query.quantity)
    const body = isList
      ? { code: 200, data: { list: [{ productChildDemandRelId: 7, quantity: stored }] } }
      : { code: refuses ? 500 : 200 }
    await new Promise<void>((done) => (answers[isList ? `list ${++lists}` : 'change'] = done))
    return { body }
  })
  window.desktop = { endpoints: services.endpoints } as DesktopBridge
  await import('axios')
})
afterAll(() => services.close())

test('a list that is read while a quantity is being stored shows what was set last', async () => {
  const load = async () => ({ data: (await payload(queryProjectProductChild())).list.map(withUnderway) })
  const scope = effectScope()
  const list = scope.run(() => usePagedList({ load }))!
  const shown = () => list.rows[0]?.quantity
  const set = (quantity: number) => {
    list.rows[0]!.quantity = quantity
    return storeQuantity(7, quantity)
  }
  await leave('list 1')
  await vi.waitFor(() => expect(shown()).toBe(4))

  // Its answer comes before that to the change ...
  const read = list.reload()
  await vi.waitFor(() => expect(answers).toHaveProperty('list 2'))
  let change = set(15)
  await leave('list 2')
  await read
  expect(shown()).toBe(15)
  await leave('change')
  await change
  expect(shown()).toBe(15)

  // ... or after it.
  void list.reload()
  await vi.waitFor(() => expect(answers).toHaveProperty('list 3'))
  change = set(20)
  await leave('change', 'list 3', 'list 4')
  await change
  await vi.waitFor(() => expect(list.loading).toBe(false))
  expect(shown()).toBe(20)

  refuses = true
  change = set(30)
  await leave('change', 'list 5')
  await change
  expect(shown()).toBe(20)
  scope.stop()
})

test('of quick changes only the first and the last are sent', async () => {
  refuses = false
  const before = services.calls.length
  const first = storeQuantity(7, 5)
  await vi.waitFor(() => expect(answers).toHaveProperty('change'))
  const others = [6, 7, 8].map((quantity) => storeQuantity(7, quantity))
  await leave('change')
  await leave('change')
  await Promise.all([first, ...others])
  expect(services.calls.slice(before).map(({ query }) => query.quantity)).toEqual(['5', '8'])
})
