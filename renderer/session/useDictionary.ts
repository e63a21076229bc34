import { useQuery } from '@tanstack/vue-query'
import { computed } from 'vue'
import { answerOf } from '@/core/answers'
import { getDictItems, getEnableDictItems } from '@/services/dictApi'

/** The items of one of the platform's dictionaries, asked for once in a sign-in. */
export const useDictionary = (code: string) => useQuery({ ...answerOf(getDictItems, code), staleTime: Infinity })

/** Those of its items that can be chosen today. */
export const useChoices = (code: string) => useQuery({ ...answerOf(getEnableDictItems, code), staleTime: Infinity })

/** What materials are asked for under: categories of the platform's suppliers, and of those nearby. */
export function useMaterialCategories() {
  const platform = useChoices('PRODUCT_CATEGORY')
  const local = useChoices('LOCAL_CATEGORY')
  const names = computed(
    () =>
      new Map([...(platform.data.value ?? []), ...(local.data.value ?? [])].map(({ value, label }) => [value, label])),
  )
  return {
    nameOf: (category?: string) => names.value.get(category ?? '') ?? '',
    isLocal: (category?: string) => Boolean(local.data.value?.some(({ value }) => value === category)),
  }
}
