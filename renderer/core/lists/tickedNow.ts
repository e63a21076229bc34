import { nextTick } from 'vue'
import { type Asked, readAnew } from '@/core/answers'
import { orTell } from '@/core/forms/act'
import { toast } from '@/core/prompts'
import { keyOf } from './keyOf'
import type { ShownList } from './question'
import type { Ticks } from './useTicks'

/**
 * The ticked rows as the operation answers them now: a colleague may have changed or deleted some since they were shown. None
 * come where that can't be had, or all have gone. The user is told, also where only some have.
 */
export async function tickedNow<Row>(ticks: Ticks<Row>, operation: Asked): Promise<Row[]> {
  const { list, rows: ticked } = ticks
  const page = pageOf(list)
  const found = await orTell(readRows(list, ticked, operation))
  const now = found?.filter(ticks.may)
  const before = new Set(ticked.map(keyOf))
  const meanwhile = ticks.rows.filter((row) => !before.has(keyOf(row)))
  // Some lists lose their ticks whenever they are read, others still have them after a failure. Whoever has turned the page
  // has left them behind.
  const areLost = meanwhile.length === ticks.rows.length
  if (pageOf(list) === page && (now || areLost)) ticks.set([...(now ?? ticked), ...meanwhile])
  if (!now) return []
  if (!now.length) toast('error', '所选内容已有变化，请重新选择')
  else if (now.length < ticked.length) toast('warning', '部分所选内容已有变化，请核对')
  return now
}

const pageOf = <Row>(list: ShownList<Row> & { page?: number }) => [list.asked, list.page].join()

/** Finds the rows also where others have pushed them onto another page. */
async function readRows<Row>(list: ShownList<Row>, wanted: Row[], operation: Asked) {
  function among(rows: Row[]) {
    const known = new Map(rows.map((row) => [keyOf(row), row]))
    return wanted.flatMap((row) => known.get(keyOf(row)) ?? [])
  }
  await readAnew(operation)
  await nextTick()
  // A page that has become empty is giving way to another one.
  const shown = list.loading ? [] : among(list.rows)
  return shown.length < wanted.length && list.all ? among(await list.all()) : shown
}
