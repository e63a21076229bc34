/*
 * Checks which ticks outlast a reload, a turned page and a new question. A plain reactive object
 * stands in for the list, and the tests assign its `rows`, `loading`, `page`, `asked` and
 * `resting` where a real list would change them by loading. Nothing is awaited in between, so the
 * ticks have to follow each assignment at once.
 */
import { effectScope, reactive } from 'vue'
import { expect, test } from 'vitest'
import { useTicks } from './useTicks'

interface Goods {
  id: number | string
  off?: boolean
}
const list = () =>
  reactive({
    rows: [] as Goods[],
    total: undefined,
    asked: 1,
    page: 1,
    resting: false,
    loading: false,
    failure: undefined,
    reload: async () => {},
  })
const ids = ({ rows }: { rows: Goods[] }) => rows.map(({ id }) => id)

// After the options come the ids still ticked after a reload, on page 2 and after a new question.
// No options and 'page' give the same here; they part when a row leaves its page in a reload,
// which only 'page' keeps ticked.
test.each([
  [{ endWithRows: true }, [], [], []],
  [{}, [1, 2], [], []],
  [{ kept: 'page' }, [1, 2], [], []],
  [{ kept: 'pages' }, [1, 2], [1, 2], []],
  [{ kept: 'always' }, [1, 2], [1, 2], [1, 2]],
] as const)('ticks that are kept: %o', (options, reloaded, paged, searched) => {
  effectScope().run(() => {
    const goods = list()
    const ticks = useTicks<Goods>(goods, options)
    goods.rows = [{ id: 1 }, { id: 2 }]
    goods.rows.forEach(ticks.toggle)
    // A row is told as it is now.
    Object.assign(goods, { loading: true, rows: [{ id: 1 }, { id: 2, off: true }, { id: 3 }] })
    expect(ids(ticks)).toEqual(reloaded)
    expect(ticks.rows.every((row) => goods.rows.includes(row))).toBe(true)
    // `page` is assigned before `rows`, as in a paged list, where the number changes on asking and
    // the rows follow with the answer.
    Object.assign(goods, { page: 2, rows: [{ id: 4 }] })
    expect(ids(ticks)).toEqual(paged)
    Object.assign(goods, { asked: 2, page: 1, rows: [{ id: 1 }] })
    expect(ids(ticks)).toEqual(searched)
  })
})

test('what is ticked while the rows are read anew stays ticked until they are read the next time', () => {
  effectScope().run(() => {
    const goods = list()
    const ticks = useTicks<Goods>(goods, { endWithRows: true })
    goods.rows = [{ id: 1 }, { id: 2 }]
    ticks.toggle(goods.rows[0]!)
    goods.loading = true
    ticks.toggle(goods.rows[1]!)
    // Row 1 was ticked before `loading` was set and goes with the old rows; row 2 was ticked after
    // it and outlasts this one replacement.
    Object.assign(goods, { rows: [{ id: 1 }, { id: 2 }], loading: false })
    expect(ids(ticks)).toEqual([2])
    Object.assign(goods, { loading: true, rows: [{ id: 1 }, { id: 2 }] })
    expect(ids(ticks)).toEqual([])
  })
})

test('all rows that may be ticked are ticked at once, those of the former question never', () => {
  effectScope().run(() => {
    const goods = list()
    const ticks = useTicks<Goods>(goods, { kept: 'always', may: ({ off }) => !off })
    // The text '2' and the number 2 count as the same row. Once that row is shown, the tick gives
    // the list's own row, hence the number in the ids below.
    ticks.set([{ id: '2' }, { id: 9 }])
    goods.rows = [{ id: 1 }, { id: 2 }, { id: 3, off: true }]
    expect([ticks.rows.length, ticks.shown]).toEqual([2, 'some'])
    ticks.toggleShown()
    // Row 3 may not be ticked and doesn't count, so rows 1 and 2 make 'all'. Row 9 isn't shown,
    // and toggling leaves it alone.
    expect([ids(ticks), ticks.shown]).toEqual([[2, 9, 1], 'all'])
    ticks.toggleShown()
    goods.resting = true
    ticks.toggleShown()
    expect(ids(ticks)).toEqual([9])
  })
})

test('the box that unticks all rows of a page also unticks those that others have pushed off it', () => {
  effectScope().run(() => {
    const goods = list()
    const ticks = useTicks<Goods>(goods, { kept: 'page' })
    goods.rows = [{ id: 1 }, { id: 2 }]
    ticks.toggleShown()
    // Row 2 is ticked but out of sight. The only row shown is ticked, which makes 'all', so the
    // next toggle unticks both.
    goods.rows = [{ id: 1 }]
    expect([ids(ticks), ticks.shown]).toEqual([[1, 2], 'all'])
    ticks.toggleShown()
    expect(ids(ticks)).toEqual([])
  })
})

test('a row that has gone from its page, or can no longer be ticked, is not told', () => {
  effectScope().run(() => {
    const goods = list()
    const ticks = useTicks<Goods>(goods, { may: ({ off }) => !off })
    goods.rows = [{ id: 1 }, { id: 2 }, { id: 3 }]
    goods.rows.forEach(ticks.toggle)
    goods.rows = [{ id: 2 }, { id: 3, off: true }]
    expect([ids(ticks), goods.rows.map(ticks.has)]).toEqual([[2], [true, false]])
  })
})
