import { useQuery } from '@tanstack/vue-query'
import { payload } from '@/core/request'
import { getDictItems } from '@/services/dictApi'

/** The items of one of the platform's dictionaries, asked for once in a sign-in. */
export const useDictionary = (code: string) =>
  useQuery({ queryKey: ['dictionary', code], queryFn: () => payload(getDictItems(code)), staleTime: Infinity })
