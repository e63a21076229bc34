import { computed, proxyRefs, shallowReactive, watch } from 'vue'
import { keyOf } from './keyOf'
import type { ShownList } from './question'

interface TickOptions<Row> {
  /**
   * What isn't shown any more stays ticked until the user turns the page, until they ask something else, or always. Otherwise
   * only what is shown counts.
   */
  kept?: 'page' | 'pages' | 'always'
  /** They end also when their page is read anew: whoever has done something with the rows looks at them again. */
  endWithRows?: boolean
  /** Which rows can be ticked; all when it is missing. */
  may?: (row: Row) => boolean
  /** Stands in place of the box of a row that can't be ticked. */
  instead?: string
}

export interface Ticks<Row> {
  /** In the order in which they were ticked. */
  readonly rows: Row[]
  has: (row: Row) => boolean
  may: (row: Row) => boolean
  instead?: string
  toggle: (row: Row) => void
  /** Ticks these rows and no others, also before they are shown. They needn't hold more than their `id`. */
  set: (rows: Pick<Row, keyof Row & 'id'>[]) => void
  clear: () => void
  /** Of the rows that are shown and can be ticked: all, some or none are. */
  readonly shown: 'all' | 'some' | 'none'
  /** Ticks all of those, or none when all were. */
  toggleShown: () => void
  /** What they belong to. */
  readonly list: ShownList<Row>
}

/** The rows of a list that its user has ticked. Whatever draws the boxes only asks here, and never tells of a change. */
export function useTicks<Row>(list: ShownList<Row>, options: TickOptions<Row> = {}) {
  const { kept, endWithRows, may = () => true, instead } = options
  const ticked = shallowReactive(new Map<string, Row>())
  /** What somebody else has dealt with meanwhile isn't ticked any more. */
  const has = (row: Row) => may(row) && ticked.has(keyOf(row))
  const add = (row: Row) => void ticked.set(keyOf(row), row)
  const remove = (row: Row) => void ticked.delete(keyOf(row))
  /** As they are now, whatever they were when they were ticked. */
  const here = () => (list.resting ? [] : list.rows)
  const shown = computed(() => {
    const able = here().filter(may)
    const count = able.filter(has).length
    return !count ? 'none' : count < able.length ? 'some' : 'all'
  })
  const clear = () => ticked.clear()

  const page = () => kept !== 'pages' && 'page' in list && list.page
  if (kept !== 'always') watch([() => list.asked, page], clear, { flush: 'sync' })
  if (endWithRows) {
    // What is ticked while they are read is meant for the rows to come.
    let before: string[] = []
    const begin = (reads: boolean) => reads && (before = [...ticked.keys()])
    watch(() => list.loading, begin, { flush: 'sync' })
    watch(
      () => list.rows,
      () => before.forEach((key) => ticked.delete(key)),
      { flush: 'sync' },
    )
  }

  return proxyRefs({
    rows: computed(() => {
      const rows = new Map(here().map((row) => [keyOf(row), row]))
      return [...ticked].flatMap(([key, row]) => rows.get(key) ?? (kept ? row : [])).filter(may)
    }),
    has,
    may,
    instead,
    toggle: (row: Row) => may(row) && (has(row) ? remove(row) : add(row)),
    set: (rows: Row[]) => (clear(), rows.forEach(add)),
    clear,
    shown,
    toggleShown() {
      const able = here().filter(may)
      if (shown.value !== 'all') able.forEach(add)
      // What others have pushed onto another page has no box here that could take its tick away.
      else if (kept === 'page') clear()
      else able.forEach(remove)
    },
    list,
  }) as Ticks<Row>
}
