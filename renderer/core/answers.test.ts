// @vitest-environment jsdom
import { createApp, defineComponent, effectScope, h, KeepAlive, nextTick, ref } from 'vue'
import { afterAll, afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest'
import type { DesktopBridge } from '#contract/bridge'
import { answerOf, makeStale, useAnswer, useFreshAnswer } from './answers'
import { act } from './forms/act'
import { usePagedList } from './lists/usePagedList'
import { service } from './operation'
import { tellFailure, toast } from './prompts'
import { queryClient } from './queryClient'
import { payload } from './response'
import { recordingServices } from './testing/recordingServices'

vi.mock('./prompts')

let answer: { code: number; message?: string; data?: unknown }
let held: Promise<void> | undefined
let services: Awaited<ReturnType<typeof recordingServices>>
beforeAll(async () => {
  services = await recordingServices(async () => {
    const body = answer
    await held
    return { body }
  })
  window.desktop = { endpoints: services.endpoints } as DesktopBridge
  // The request library comes with the first call, which takes its time.
  await import('axios')
})
afterAll(() => services.close())

let scope = effectScope()
beforeEach(() => {
  vi.clearAllMocks()
  vi.spyOn(console, 'error').mockReturnValue()
  scope = effectScope()
  answer = { code: 200, data: [] }
})
afterEach(() => {
  scope.stop()
  queryClient.clear()
})

const flats = service('homeUrl')
const flatDetail = flats.get<{ name: string }, [id: number]>('/flats/{id}')
const flatsPage = flats.get<{ name: string }[]>('/flats')
const estatesPage = flats.get<{ name: string }[]>('/estates')
const asked = () => services.calls.splice(0).map(({ path }) => path)

test('an answer is asked for once all arguments are there, and anew when a save has made it stale', async () => {
  answer = { code: 200, data: { name: '样板间' } }
  const id = ref<number>()
  const flat = scope.run(() => useAnswer(flatDetail, id))!
  const others = scope.run(() => usePagedList({ load: async (question) => estatesPage(question) }))!
  await vi.waitFor(() => expect(others.loading).toBe(false))
  expect(asked()).toEqual(['/estates'])
  id.value = 7
  await vi.waitFor(() => expect(flat.data.value).toEqual({ name: '样板间' }))
  await act(async () => ({ code: 200 }), { stale: [flatDetail] })
  expect(asked()).toEqual(['/flats/7', '/flats/7'])
})

test('what changes while it is asked for the first time is asked for anew', async () => {
  let free = () => {}
  held = new Promise((done) => (free = done))
  const list = scope.run(() => usePagedList({ load: (question) => flatsPage(question) }))!
  const flat = scope.run(() => useAnswer(flatDetail, 7))!
  const other = queryClient.fetchQuery(answerOf(flatDetail, 7))
  await vi.waitFor(() => expect(services.calls).toHaveLength(2))
  held = undefined
  answer = { code: 200, data: [{ name: '新样板间' }] }
  await makeStale(flatDetail, flatsPage)
  free()
  expect([list.rows, flat.data.value, await other]).toEqual([answer.data, answer.data, answer.data])
})

test('what is decided on is read at its opening, and nothing else stands in for it', async () => {
  answer = { code: 200, data: { name: '样板间' } }
  const known = scope.run(() => useAnswer(flatDetail, 7))!
  await vi.waitFor(() => expect(known.data.value).toBeDefined())
  asked()
  const opened = scope.run(() => useFreshAnswer(flatDetail, 7))!
  expect([known.data.value?.name, opened.data.value]).toEqual(['样板间', undefined])
  await vi.waitFor(() => expect(opened.data.value?.name).toBe('样板间'))
  await makeStale(flatDetail)
  expect(asked()).toHaveLength(3)
  answer = { code: 500 }
  const failed = scope.run(() => useFreshAnswer(flatDetail, 7))!
  await vi.waitFor(() => expect([failed.isError.value, failed.data.value]).toEqual([true, undefined]))
})

test('an answer that is dated in the future is asked for again, as any', async () => {
  scope.run(() => useAnswer(flatDetail, 7))
  await vi.waitFor(() => expect(queryClient.isFetching()).toBe(0))
  asked()
  vi.spyOn(Date, 'now').mockReturnValue(Date.now() - 3_600_000)
  scope.run(() => useAnswer(flatDetail, 7))
  await vi.waitFor(() => expect(asked()).toEqual(['/flats/7']))
  vi.mocked(Date.now).mockRestore()
})

test('a kept page that could not load something asks again when it is shown', async () => {
  const Page = defineComponent(() => {
    useAnswer(flatDetail, 7)
    usePagedList({ load: (question) => flatsPage(question) })
    return () => null
  })
  const shows = ref(true)
  const app = createApp(() => h(KeepAlive, () => h(shows.value ? Page : 'i')))
  const answered = () => vi.waitFor(() => expect(queryClient.isFetching()).toBe(0))
  const showAgain = async () => {
    shows.value = false
    await nextTick()
    asked()
    shows.value = true
    await nextTick()
    await answered()
    return asked().toSorted()
  }
  answer = { code: 500 }
  app.mount(document.createElement('div'))
  await answered()
  answer = { code: 200, data: [] }
  expect(await showAgain()).toEqual(['/flats', '/flats/7'])
  expect(await showAgain()).toEqual([])
  app.unmount()
})

test('a list that chooses its operation is known by those it has called', async () => {
  const estates = ref(false)
  const load = (question: object) => (estates.value ? estatesPage(question) : flatsPage(question))
  const list = scope.run(() => usePagedList({ load }))!
  await vi.waitFor(() => expect(list.loading).toBe(false))
  await makeStale(estatesPage)
  expect(asked()).toEqual(['/flats'])
  estates.value = true
  await list.search()
  await makeStale(estatesPage)
  expect(asked()).toEqual(['/estates', '/estates'])
})

test('a list is known by what it shows, whatever it had to wait for first', async () => {
  const load = async (question: object) => {
    await payload(estatesPage())
    const rows = await payload(flatsPage(question))
    return { data: { list: rows, total: rows.length } }
  }
  const list = scope.run(() => usePagedList({ load }))!
  await vi.waitFor(() => expect(list.total).toBe(0))
  asked()
  await makeStale(flatsPage)
  expect(asked()).toEqual(['/estates', '/flats'])
})

test.each<[refusal: typeof answer, reason: string, toasts: number]>([
  [{ code: 198, message: '项目已被删除' }, '项目已被删除', 0],
  [{ code: 500, message: '没有查看权限' }, '没有查看权限', 1],
  [{ code: 500 }, '加载失败', 0],
])('lists and records show why the service refused: %o', async (refusal, reason, toasts) => {
  answer = refusal
  const list = scope.run(() => usePagedList({ load: (question) => flatsPage(question) }))!
  await vi.waitFor(() => expect(list.failure).toBe(reason))
  expect(tellFailure).toHaveBeenCalledTimes(toasts)
  const flat = scope.run(() => useAnswer(flatDetail, 7))!
  await vi.waitFor(() => expect(flat.error.value).toMatchObject({ reason: refusal.message }))
})

test('what counts as a success is up to the operation', async () => {
  const buy = flats.post('/buy', { success: [31019], showAllResponse: true })
  const load = flats.get('/accounts', { success: [200, 0] })
  for (const [code, done] of [
    [200, false],
    [31019, true],
  ] as const) {
    answer = { code, message: '余额不足' }
    expect(Boolean(await act(() => buy()))).toBe(done)
  }
  expect(toast).toHaveBeenCalledExactlyOnceWith('error', '余额不足')
  answer = { code: 0, data: [] }
  expect(await act(() => load())).toEqual(answer)
})
