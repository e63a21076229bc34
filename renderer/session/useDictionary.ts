import { useQuery } from '@tanstack/vue-query'
import { answerOf } from '@/core/answers'
import { getDictItems } from '@/services/dictApi'

/** The items of one of the platform's dictionaries, asked for once in a sign-in. */
export const useDictionary = (code: string) => useQuery({ ...answerOf(getDictItems, code), staleTime: Infinity })
