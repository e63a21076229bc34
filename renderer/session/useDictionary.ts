import { useQuery } from '@tanstack/vue-query'
import { computed } from 'vue'
import { answerOf } from '@/core/answers'
import { askAgainWhenShown } from '@/core/askAgainWhenShown'
import { toast } from '@/core/prompts'
import { queryClient } from '@/core/queryClient'
import { getDictItems, getEnableDictItems } from '@/services/dictApi'

/** The items of one of the platform's dictionaries, asked for once in a sign-in. */
export const useDictionary = (code: string) =>
  askAgainWhenShown(useQuery({ ...answerOf(getDictItems, code), staleTime: Infinity }))

/** Those of its items that can be chosen today. */
export const useChoices = (code: string) =>
  askAgainWhenShown(useQuery({ ...answerOf(getEnableDictItems, code), staleTime: Infinity }))

/**
 * One setting of a dictionary, by its label. It is empty while nobody has made it, which the user is told where a text is
 * given; asked anew each time, since somebody may just have made it.
 */
export async function readSetting(code: string, label: string, missing?: string) {
  const items = await queryClient.fetchQuery(answerOf(getEnableDictItems, code))
  const value = items.find((item) => item.label === label)?.value ?? ''
  if (!value && missing) toast('error', missing)
  return value
}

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
