import { effectScope, reactive } from 'vue'
import { expect, test } from 'vitest'
import { useTicks } from './useTicks'

interface Goods {
  id: number | string
  off?: boolean
}
const list = () => reactive({ rows: [] as Goods[], loading: false, failure: undefined, reload: async () => {} })
const show = (shown: ReturnType<typeof list>, ...rows: Goods[]) => {
  shown.loading = true
  Object.assign(shown, { rows, loading: false })
}
const ids = ({ rows }: { rows: Goods[] }) => rows.map(({ id }) => id)

test('every load clears the ticks, unless they are kept; those set beforehand count on every page', () => {
  effectScope().run(() => {
    const goods = list()
    const passing = useTicks<Goods>(goods)
    const kept = useTicks<Goods>(goods, { kept: true, may: ({ off }) => !off })
    kept.set([{ id: '2' }, { id: 9 }])
    show(goods, { id: 1 }, { id: 2 }, { id: 3, off: true })
    expect([kept.rows.length, kept.shown, passing.shown]).toEqual([2, 'some', 'none'])

    goods.rows.forEach(passing.toggle)
    kept.toggleShown()
    expect([ids(passing), ids(kept), kept.shown]).toEqual([[1, 2, 3], [2, 9, 1], 'all'])

    show(goods, { id: 9 })
    expect([ids(passing), kept.shown]).toEqual([[], 'all'])
    kept.toggleShown()
    expect(ids(kept)).toEqual([2, 1])
  })
})

test('a ticked row that was changed is told as it is now, and one that has gone is not told', () => {
  effectScope().run(() => {
    const goods = list()
    const ticks = useTicks<Goods>(goods)
    show(goods, { id: 1 }, { id: 2 })
    goods.rows.forEach(ticks.toggle)
    goods.rows = [{ id: 2, off: true }]
    expect(ticks.rows).toEqual([{ id: 2, off: true }])
  })
})
