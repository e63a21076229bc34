import type { ProductCategory } from '#contract/records/category'
import { sameId } from '@/core/values/ids'

interface Entry {
  id: number | string
  name: string
}

/** The mall's categories as rows of filters draw them. */
export const rowsOf = (categories?: ProductCategory[] | null) =>
  (categories ?? []).map(({ id, name, child = [] }) => ({ id, name, children: child as Entry[] }))

/** The services also want the places of the chosen categories in their rows, -1 for all. */
export function placesOf(rows: (Entry & { children: Entry[] })[], [first, second]: Entry['id'][]) {
  const oneLevelActive = rows.findIndex(({ id }) => sameId(id, first))
  const children = rows[oneLevelActive]?.children ?? []
  return { oneLevelActive, twoLevelActive: children.findIndex(({ id }) => sameId(id, second)) }
}
