/*
 * Puts the paged and the growing list through late, failed, empty and missing answers, and through
 * rows that come or go between two pages. A list is built inside `scope`, often over a `service`
 * that cuts its pages out of an array, and the first page is waited for, since the list asks for
 * it by itself. Then a test changes the array or replaces the next answer, asks again, and
 * compares the rows, the state and the calls that were made.
 */
import { effectScope, type EffectScope, watchEffect } from 'vue'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { makeStale } from '@/core/answers'
import { useInfiniteList } from './useInfiniteList'
import { usePagedList } from './usePagedList'

let scope: EffectScope
beforeEach(() => void (scope = effectScope()))
// Runs after a failed test, too, so that neither the effects of its list nor a fake clock reach
// the next one.
afterEach(() => {
  scope.stop()
  vi.useRealTimers()
})

const goods = (count: number) => Array.from({ length: count }, (_, index) => ({ id: index + 1 }))
const numbers = (list: { rows: { id: number }[] }) => list.rows.map(({ id }) => id)

/** A service that holds `rows` and answers one page; its calls can be looked at. */
const service = (rows: { id: number }[]) => {
  // The array is read anew at each call: a test that shortens or extends it changes what the next
  // page holds and the total with it.
  const answer = ({ page, limit }: { page: number; limit: number }) => ({
    data: { list: rows.slice((page - 1) * limit, page * limit), total: rows.length },
  })
  return vi.fn(async (question: { page: number; limit: number }) => answer(question))
}

test('a list asks page by page, and for the first page after a search', async () => {
  const load = service(goods(45))
  const list = scope.run(() => usePagedList({ question: { name: '' }, load }))!
  await vi.waitFor(() => expect(list.rows).toHaveLength(20))
  expect(list.total).toBe(45)

  // With 20 rows a page, page 3 is cut from place 40 to 60, which leaves the rows 41 to 45.
  await list.go(3)
  expect(numbers(list)).toEqual([41, 42, 43, 44, 45])
  list.question.name = '沙发'
  await list.search()
  expect(load).toHaveBeenLastCalledWith({ name: '沙发', page: 1, limit: 20 }, expect.anything())
  await list.go(2)
  // The list stands on page 2 here. With 50 rows a page all 45 fit on the first, and there it must
  // begin again.
  await list.resize(50)
  expect(list).toMatchObject({ page: 1, limit: 50, loading: false })
  list.clear()
  expect(list.question.name).toBe('')
})

test('an answer to an older question is dropped, whenever it comes', async () => {
  const answers: Record<string, (rows: { id: number }[]) => void> = {}
  const list = scope.run(() =>
    usePagedList({
      question: { name: 'old' },
      // Each question leaves its resolver under its name, so that the answers can be given in the
      // opposite order.
      load: ({ name }) => new Promise<{ data: { id: number }[] }>((done) => (answers[name] = (data) => done({ data }))),
    }),
  )!
  await vi.waitFor(() => expect(answers).toHaveProperty('old'))
  list.question.name = 'new'
  const searched = list.search()
  await vi.waitFor(() => expect(answers).toHaveProperty('new'))
  answers.new!([{ id: 2 }])
  await searched
  answers.old!([{ id: 1 }])
  // Lets the late answer run through its promises before the rows are looked at; without this
  // pause the check could pass too early.
  await new Promise((done) => setTimeout(done))
  expect(numbers(list)).toEqual([2])
})

test('a page that has become empty gives way to the last one with rows', async () => {
  const rows = goods(41)
  const load = service(rows)
  const list = scope.run(() => usePagedList({ load }))!
  await list.go(3)
  expect(numbers(list)).toEqual([41])
  // With 15 rows left, page 3 would begin at place 40 and comes back empty; the last page that has
  // rows is now page 1.
  rows.length = 15
  await makeStale(load)
  await vi.waitFor(() => expect(list).toMatchObject({ page: 1, total: 15 }))
})

test('a service that answers with nothing has no rows', async () => {
  // An answer without any `data` counts as an empty list and not as a failure, unlike the
  // `undefined` in the next test.
  const answer = { code: 200 }
  const lists = scope.run(() => [
    usePagedList({ load: async () => answer }),
    useInfiniteList({ load: async () => answer }),
  ])!
  await vi.waitFor(() => expect(lists.map(({ loading }) => loading)).toEqual([false, false]))
  for (const list of lists) expect(list).toMatchObject({ rows: [], failure: undefined, resting: false })
})

test.each([
  ['keep', 3],
  ['empty', 0],
] as const)('a failed load is told, can be repeated, and leaves the rows as asked: %s', async (afterFailure, left) => {
  const load = service(goods(3))
  const list = scope.run(() => usePagedList({ load, afterFailure, failure: '获取列表失败' }))!
  await vi.waitFor(() => expect(list.rows).toHaveLength(3))
  // Holds for one call only: the second `reload` is answered by the service again, which must also
  // clear the failure.
  load.mockResolvedValueOnce(undefined as never)
  await list.reload()
  expect(list.failure).toBe('获取列表失败')
  expect(list.rows).toHaveLength(left)
  await list.reload()
  expect(list.failure).toBeUndefined()
  expect(list.rows).toHaveLength(3)
})

test('a growing list asks again for a page that failed, and shows no row twice', async () => {
  const rows = goods(50)
  const load = service(rows)
  const list = scope.run(() => useInfiniteList({ load }))!
  await vi.waitFor(() => expect(list.rows).toHaveLength(20))

  load.mockRejectedValueOnce(new Error('offline'))
  await list.more()
  expect(list).toMatchObject({ moreFailure: '加载失败', failure: undefined })
  expect(list.rows).toHaveLength(20)

  rows.unshift({ id: 100 })
  // With row 100 in front, page 2 holds the rows 20 to 39. Row 20 is in the list already and must
  // not be added again, so 1 to 39 remain. The two calls made at once must share one request: with
  // the first page and the failed one that makes three.
  await Promise.all([list.more(), list.more()])
  expect(load).toHaveBeenCalledTimes(3)
  expect(load.mock.lastCall?.[0].page).toBe(2)
  expect(numbers(list)).toEqual(goods(39).map(({ id }) => id))
})

test('a further page is asked for with the question of the first, whatever was chosen since', async () => {
  const load = vi.fn(service(goods(50)))
  const list = scope.run(() => useInfiniteList({ question: { tags: ['新中式'] }, load }))!
  await vi.waitFor(() => expect(list.rows).toHaveLength(20))
  // Changes the array inside the question in place, so a list that had copied only the top level
  // would send both tags, and `clear` could not bring back the first value.
  list.question.tags.push('奶油风')
  await list.more()
  expect(load.mock.lastCall?.[0]).toMatchObject({ page: 2, tags: ['新中式'] })
  list.clear()
  expect(list.question.tags).toEqual(['新中式'])
})

const paged = (load: ReturnType<typeof service>) => usePagedList({ question: { tab: 1 }, load })
const growing = (load: ReturnType<typeof service>) => useInfiniteList({ question: { tab: 1 }, load })
const former = { resting: false, total: 30 }
/**
 * The rows are still drawn but belong to an earlier question, so their total no longer holds.
 */
const rests = { resting: true, total: undefined }
const gone = { resting: false, total: undefined, rows: { length: 0 } }
const kinds = { paged, growing }
type Shown = ReturnType<typeof paged | typeof growing>

// `atOnce` is expected straight after asking, `later` after a failure and also when an answer
// takes too long. A search or another tab makes the former rows rest and then go; another page or
// a plain reload keeps them.
test.each<[string, kind: keyof typeof kinds, ask: (list: Shown) => unknown, atOnce: object, later: object]>([
  ['search', 'paged', (list) => list.search(), rests, gone],
  ['search', 'growing', (list) => list.search(), rests, gone],
  ['reload with another tab', 'paged', (list) => (list.question.tab++, list.reload()), rests, gone],
  ['page', 'paged', (list) => 'go' in list && list.go(2), former, former],
  ['reload', 'paged', (list) => list.reload(), former, former],
  ['reload', 'growing', (list) => list.reload(), former, former],
])('the former rows during a slow or failed %s (%s)', async (_, kind, ask, atOnce, later) => {
  const load = service(goods(30))
  const list = scope.run(() => kinds[kind](load))!
  await vi.waitFor(() => expect(list).toMatchObject({ ...former, rows: { length: 20 } }))
  load.mockRejectedValueOnce(new Error('offline'))
  const failing = ask(list)
  // Looked at before anything is awaited, so this is the state that the call itself has set.
  expect(list).toMatchObject({ ...atOnce, rows: { length: 20 } })
  await failing
  await vi.waitFor(() => expect(list).toMatchObject({ failure: '加载失败', ...later }))

  await list.search()
  await vi.waitFor(() => expect(list).toMatchObject({ ...former, rows: { length: 20 } }))
  vi.useFakeTimers()
  // This promise never settles, so what changes below comes from time alone: 200 ms after asking
  // the former rows must still be there, and after 400 ms those of another question must be gone.
  load.mockReturnValueOnce(new Promise(() => {}))
  void ask(list)
  await vi.advanceTimersByTimeAsync(200)
  expect(list).toMatchObject({ ...atOnce, rows: { length: 20 } })
  await vi.advanceTimersByTimeAsync(200)
  expect(list).toMatchObject(later)
})

test('rows that moved up because others have gone are not left out', async () => {
  const rows = goods(70)
  const load = service(rows)
  const list = scope.run(() => useInfiniteList({ load, end: 'total' }))!
  await vi.waitFor(() => expect(list.rows).toHaveLength(20))
  await list.more()
  // The rows 26 to 70 are left, and page 3 of these holds only 66 to 70. A list that merely went
  // on from page 2 would leave out 41 to 65, which have moved up to earlier pages.
  rows.splice(0, 25)
  await list.more()
  while (!list.ended) await list.more()
  expect(numbers(list)).toEqual(goods(70).map(({ id }) => id))
})

test('rows stay in use while they are asked for again; others are waited for', async () => {
  const load = service(goods(3))
  const list = scope.run(() => useInfiniteList({ load }))!
  await vi.waitFor(() => expect(list.rows).toHaveLength(3))
  const waits: boolean[] = []
  load.mockImplementation(async () => {
    await new Promise((answered) => setTimeout(answered, 10))
    // Noted just before the answer is given: a reload must not show the list as loading, a search
    // must.
    waits.push(list.loading)
    return { data: { list: goods(3), total: 3 } }
  })
  await list.reload()
  await list.search()
  expect(waits).toEqual([false, true])
})

// With 20 rows a page, 40 rows need a third, empty page where only that marks the end. 30 rows end
// with the ten of page 2, and a total of 40 is reached after two pages.
test.each([
  ['empty', 40, 3],
  ['short', 30, 2],
  ['total', 40, 2],
] as const)('a list that ends with the page that is %s', async (end, count, pages) => {
  const load = service(goods(count))
  const list = scope.run(() => useInfiniteList({ load, end }))!
  await vi.waitFor(() => expect(list.rows).toHaveLength(20))
  while (!list.ended) await list.more()
  // Asked once more after the end: this must neither add rows nor call the service.
  await list.more()
  expect(list.rows).toHaveLength(count)
  expect(load).toHaveBeenCalledTimes(pages)
})

test('what a screen changes in a row is drawn anew', async () => {
  const load = service(goods(3))
  const lists = scope.run(() => [usePagedList({ load }), useInfiniteList({ load })])!
  for (const list of lists) {
    await vi.waitFor(() => expect(list.rows).toHaveLength(3))
    const drawn = vi.fn()
    // With `flush: 'sync'` the effect runs within the assignment below, so the check needs no wait
    // for the next tick.
    scope.run(() => watchEffect(() => drawn(list.rows[1]!.id), { flush: 'sync' }))
    list.rows[1]!.id = 9
    expect(drawn).toHaveBeenLastCalledWith(9)
  }
})
