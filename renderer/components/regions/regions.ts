import { useQuery } from '@tanstack/vue-query'
import { computed } from 'vue'
import type { Region } from '#contract/records/platform'
import { answerOf } from '@/core/answers'
import { askAgainWhenShown } from '@/core/askAgainWhenShown'
import { queryClient } from '@/core/queryClient'
import { sameId } from '@/core/values/ids'
import { cityList } from '@/services/projectApi'

/** Records hold codes as numbers or as their text. */
type Code = number | string | null | undefined

/** The provinces with their cities and districts, asked for once. */
export const useRegionTree = () =>
  askAgainWhenShown(useQuery({ ...answerOf(cityList), staleTime: Infinity, gcTime: Infinity }, queryClient))

/** The same for whoever can do without them: empty until they are there. */
export function useRegions() {
  const { data } = useRegionTree()
  return computed(() => data.value ?? [])
}

/** For a save that puts these codes into words: it waits for the regions, and fails without them. */
export const regionsFor = async (codes: Code[]) =>
  codes.length ? queryClient.fetchQuery({ ...answerOf(cityList), staleTime: Infinity }) : []

/** The codes of a record, as a choice of regions holds them. Some cities have no districts. */
export const codesOf = (...codes: unknown[]) => codes.flatMap((code) => Number(code) || [])

/** Province, city and district of these codes or names, as far down as each is found in the one before. */
export function regionsOf(tree: Region[], codes: Code[], by: 'cityId' | 'name' = 'cityId'): Region[] {
  const [code, ...further] = codes
  const region = tree.findLast((one) => sameId(one[by], code))
  return region ? [region, ...regionsOf(region.child ?? [], further, by)] : []
}

/** The way down to one code, wherever in the tree it stands. */
export function pathTo(tree: Region[], code: Code): Region[] {
  for (const region of tree) {
    if (sameId(region.cityId, code)) return [region]
    const below = pathTo(region.child ?? [], code)
    if (below.length) return [region, ...below]
  }
  return []
}

/** The names one after the other; a city that is a province is named once. */
export function regionText(tree: Region[], ...codes: Code[]) {
  const [province, ...below] = regionsOf(tree, codes).map(({ name }) => name)
  return [province, ...below.filter((name, level) => level || name !== province)].join('')
}
