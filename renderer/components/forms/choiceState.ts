import type { UseQueryReturnType } from '@tanstack/vue-query'
import { reasonOf } from '@/core/response'

/** What brings the entries of a choice: an answer of `useAnswer`, `useChoices` and the like. */
export type Entries = Pick<UseQueryReturnType<unknown, Error>, 'data' | 'isFetching' | 'isError' | 'error' | 'refetch'>

/** How far they are, as `ChoiceState` draws it in the list; `missing` stands in the field, where the chosen one's name can't. */
export function stateOf({ data, isFetching, isError, error, refetch }: Entries) {
  const loading = data.value === undefined && isFetching.value
  const failure = data.value === undefined && isError.value ? (reasonOf(error.value) ?? '加载失败') : undefined
  const missing = loading ? '加载中...' : failure && '加载失败'
  return { loading, failure, missing, retry: () => refetch() }
}
