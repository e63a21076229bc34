import { effectScope, watch } from 'vue'
import { expect, test, vi } from 'vitest'
import { toast } from '@/core/prompts'
import { tickedNow } from './tickedNow'
import { usePagedList } from './usePagedList'
import { useTicks } from './useTicks'

vi.mock('@/core/prompts')

test('what is done with ticked rows is done with them as they are now', async () => {
  const scope = effectScope()
  let stored = [1, 2, 3].map((id) => ({ id, quantity: 4 }))
  const load = vi.fn(async () => ({ data: stored }))
  const [list, ticks] = scope.run(() => {
    const list = usePagedList({ load })
    const ticks = useTicks(list)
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
  expect(vi.mocked(toast).mock.calls.map(([, text]) => text)).toEqual([
    '部分所选内容已有变化，请核对',
    '操作失败，请稍后重试',
    '所选内容已有变化，请重新选择',
  ])
  scope.stop()
})
