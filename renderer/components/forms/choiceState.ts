import type { UseQueryReturnType } from '@tanstack/vue-query'
import { reasonOf } from '@/core/response'

/** What brings the entries of a choice: an answer of `useAnswer`, `useChoices` and the like. */
export type Entries = Pick<UseQueryReturnType<unknown, Error>, 'data' | 'isFetching' | 'isError' | 'error' | 'refetch'>

/** How far they are, as `ChoiceState` draws it. */
export interface ChoiceProgress {
  loading?: boolean
  failure?: string
  /** Stands in the field meanwhile, where the name of the chosen one can't. */
  missing?: string
  retry: () => unknown
}

export function stateOf({ data, isFetching, isError, error, refetch }: Entries): ChoiceProgress {
  const loading = data.value === undefined && isFetching.value
  const failure = data.value === undefined && isError.value ? (reasonOf(error.value) ?? '加载失败') : undefined
  const missing = loading ? '加载中...' : failure && '加载失败'
  return { loading, failure, missing, retry: () => refetch() }
}
