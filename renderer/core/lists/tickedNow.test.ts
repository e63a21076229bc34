/*
 * Checks that ticked rows are read again before they are used, with paged lists and ticks working
 * together and the prompts mocked. The tests share a path: show a list in an effect scope, tick
 * rows, call `tickedNow` with the list's own `load`, then compare what it returns with what is
 * ticked afterwards. Stopping the scope ends the watchers of list and ticks.
 */
import { effectScope, watch } from 'vue'
import { beforeEach, expect, test, vi } from 'vitest'
import { toast } from '@/core/prompts'
import { tickedNow } from './tickedNow'
import { usePagedList } from './usePagedList'
import { useTicks } from './useTicks'

vi.mock('@/core/prompts')
beforeEach(() => vi.clearAllMocks())

test('what is done with ticked rows is done with them as they are now', async () => {
  const scope = effectScope()
  let stored = [1, 2, 3].map((id) => ({ id, quantity: 4 }))
  const load = vi.fn(async () => ({ data: stored }))
  const [list, ticks] = scope.run(() => {
    const list = usePagedList({ load })
    const ticks = useTicks(list)
    // Ticks are cleared whenever the rows change, so those expected after the first read are the
    // ones `tickedNow` has set again.
    watch(() => list.rows, ticks.clear)
    return [list, ticks] as const
  })!
  await vi.waitFor(() => expect(list.rows).toHaveLength(3))
  ticks.set(list.rows.slice(0, 2))

  stored = [{ id: 2, quantity: 9 }]
  expect(await tickedNow(ticks, load)).toEqual(stored)
  expect(ticks.rows).toEqual(stored)

  load.mockRejectedValueOnce(new Error('offline'))
  expect(await tickedNow(ticks, load)).toEqual([])
  stored = []
  expect(await tickedNow(ticks, load)).toEqual([])
  // One text for each call: one row of two is left, the read fails, none is left. The second comes
  // out of `orTell`, since `tickedNow` returns before its own toasts when nothing could be read.
  expect(vi.mocked(toast).mock.calls.map(([, text]) => text)).toEqual([
    '部分所选内容已有变化，请核对',
    '操作失败，请稍后重试',
    '所选内容已有变化，请重新选择',
  ])
  scope.stop()
})

// Page, ticked ids, ids stored later and ids to be found, with two rows to a page. In the first
// case page 1 now holds 7 and 8, and row 2 stands on page 2, so only `list.all` finds it. The
// second expects the order of ticking, 4 before 3, not that of the list.
test.each([
  ['pushed onto the next page', 1, [2], [7, 8, 1, 2, 3, 4, 5], [2]],
  ['drawn onto the page before', 2, [4, 3], [2, 3, 4, 5], [4, 3]],
  ['drawn onto it from a page that is empty now', 3, [5], [1, 2, 4, 5], [5]],
  ['on a page that is empty now, and gone', 3, [5], [1, 2, 3, 4], []],
  ['pushed away, and gone in part', 1, [1, 2], [7, 8, 2, 3, 4, 5], [2]],
])('ticked rows are found where they are now: %s', async (_, page, ticked, later, found) => {
  const scope = effectScope()
  const goods = (ids: number[], quantity: number) => ids.map((id) => ({ id, quantity }))
  let stored = goods([1, 2, 3, 4, 5], 4)
  const load = vi.fn(async ({ page, limit }: { page: number; limit: number }) => ({
    data: { list: stored.slice((page - 1) * limit, page * limit), total: stored.length },
  }))
  const list = scope.run(() => usePagedList({ load, limit: 2 }))!
  const ticks = scope.run(() => useTicks(list, { kept: 'page', endWithRows: true }))!
  await list.go(page)
  ticks.set(goods(ticked, 4))

  stored = goods(later, 9)
  expect(await tickedNow(ticks, load)).toEqual(goods(found, 9))
  // From page 3, four stored rows make the list move on to page 2 by itself. Its page can be
  // compared only when that is over.
  await vi.waitFor(() => expect(list.loading).toBe(false))
  // They end with their page.
  expect(ticks.rows).toEqual(list.page === page ? goods(found, 9) : [])
  expect(toast).toHaveBeenCalledTimes(found.length < ticked.length ? 1 : 0)
  scope.stop()
})

test('ticked rows stay behind on their page when another one is opened meanwhile', async () => {
  const scope = effectScope()
  const load = vi.fn(async ({ page }: { page: number }) => ({ data: { list: [{ id: page }], total: 2 } }))
  const list = scope.run(() => usePagedList({ load, limit: 1 }))!
  const ticks = scope.run(() => useTicks(list, { kept: 'page' }))!
  await vi.waitFor(() => expect(list.rows).toHaveLength(1))
  ticks.set(list.rows)

  // Not awaited, so that the page is turned while the rows are being read. The page then differs
  // from the one noted at the start, and the row found is returned but not ticked again.
  const now = tickedNow(ticks, load)
  await list.go(2)
  expect(await now).toEqual([{ id: 1 }])
  expect(ticks.rows).toEqual([])
  scope.stop()
})

test.each([
  ['are had', [{ id: 1 }], {}],
  ['are had in a list that loses its ticks', [{ id: 1 }], { endWithRows: true }],
  ['can’t be had', [], {}],
  ['can’t be had in a list that loses its ticks', [], { endWithRows: true }],
])('what is ticked while the rows are read stays so when they %s', async (_, had, options) => {
  const scope = effectScope()
  const rows = [{ id: 1 }, { id: 2 }]
  const load = vi.fn(async () => ({ data: rows }))
  const list = scope.run(() => usePagedList({ load }))!
  const ticks = scope.run(() => useTicks(list, { kept: 'page', ...options }))!
  await vi.waitFor(() => expect(list.rows).toHaveLength(2))
  ticks.set([rows[0]!])

  // It isn't on its page any more, and the others fail.
  if (!had.length) load.mockResolvedValueOnce({ data: [rows[1]!] }).mockRejectedValueOnce(new Error('offline'))
  const now = tickedNow(ticks, load)
  ticks.toggle(rows[1]!)
  expect(await now).toEqual(had)
  // After a failed read, a list with `endWithRows` has only row 2 left, so row 1 is put back in
  // front of it. Without that option both are still ticked, and nothing is set.
  expect(ticks.rows).toEqual(rows)
  scope.stop()
})
