/*
 * Keeps one chosen column with its direction; the shown rows and the mark of a heading both follow
 * from it. `by` moves the choice on, and the computed rows are sorted anew when it or the given
 * rows change. Without a choice the given array passes through untouched.
 */
import { computed, proxyRefs, shallowRef, toRaw } from 'vue'
import type { Column } from './columns'

export interface Sorting<Row> {
  readonly rows: Row[]
  of: (column: Column<Row>) => 'ascending' | 'descending' | undefined
  /** Upwards first, then downwards, then as they came. */
  by: (column: Column<Row>) => void
}

type Value = string | number | boolean | null | undefined
/**
 * Only two numbers are subtracted. Other pairs are compared as texts, a missing value as an empty
 * one, and digits by their value: "A2" comes before "A10".
 */
const compare = (one: Value, other: Value) =>
  typeof one === 'number' && typeof other === 'number'
    ? one - other
    : String(one ?? '').localeCompare(String(other ?? ''), 'zh', { numeric: true })

/** The order in which a table shows its rows. */
export function useSorting<Row extends object>(rows: () => Row[]): Sorting<Row> {
  const chosen = shallowRef<{ prop: keyof Row; direction: 1 | -1 }>()
  const of = ({ prop }: Column<Row>) =>
    prop && chosen.value?.prop === prop ? (chosen.value.direction > 0 ? 'ascending' : 'descending') : undefined
  return proxyRefs({
    rows: computed(() => {
      if (!chosen.value) return rows()
      const { prop, direction } = chosen.value
      // Sorts a copy, so the order they came in is still there for the third click.
      return rows().toSorted(
        (one, other) => direction * compare(toRaw(one)[prop] as Value, toRaw(other)[prop] as Value),
      )
    }),
    of,
    by(column: Column<Row>) {
      // Undefined for a column that isn't the chosen one, which therefore starts upwards.
      const before = of(column)
      const ends = !column.prop || before === 'descending'
      chosen.value = ends ? undefined : { prop: column.prop!, direction: before ? -1 : 1 }
    },
  }) as Sorting<Row>
}
