import { hashKey } from '@tanstack/vue-query'
import { computed, shallowRef } from 'vue'
import type { Asked } from '@/core/answers'
import { freshFor, queryClient } from '@/core/queryClient'
import { reasonOf } from '@/core/response'

let fields = 0

/**
 * A field of a store that the services fill. The query library holds its value: it is forgotten at sign-out.
 * `ask` puts there what the services say, `set` what this window knows. When answers of the operations that it follows
 * are no longer true, it asks again.
 */
export function serviceField<T>(empty: T, follows: Asked[] = []) {
  const queryKey = ['field', ++fields]
  const queryHash = hashKey(queryKey)
  const answer = shallowRef<T>()
  const failure = shallowRef<unknown>()
  // A store shows it for as long as the window lives.
  queryClient.setQueryDefaults(queryKey, { gcTime: Infinity, meta: { operations: new Set(follows) } })
  queryClient.getQueryCache().subscribe((event) => {
    const { query } = event
    if (query.queryHash !== queryHash) return
    answer.value = queryClient.getQueryData<T>(queryKey)
    failure.value = query.state.status === 'error' ? query.state.error : undefined
    const isStale = event.type === 'updated' && event.action.type === 'invalidate'
    if (isStale && query.options.queryFn) query.fetch().catch(() => undefined)
  })
  const field = computed(() => answer.value ?? empty)
  const set = (value: T) => {
    // An answer still under way is older than this value.
    void queryClient.cancelQueries({ queryKey }, { silent: true })
    queryClient.setQueryData<T>(queryKey, value)
  }
  /** It holds no longer: until it was asked for again, nobody knows it. */
  const forget = () => void queryClient.resetQueries({ queryKey })
  const ask = (queryFn: () => Promise<T>, time = 0) =>
    queryClient.fetchQuery<T>({ queryKey, queryFn, staleTime: freshFor(time) })
  /** Whether it is empty because there is nothing, or because nobody could say so far. */
  const isKnown = () => answer.value !== undefined
  /** Why nobody can say yet what the value is. A service that refuses has said that there is none. */
  const missing = computed(() => {
    if (isKnown() || reasonOf(failure.value)) return undefined
    return failure.value ? '加载失败' : '加载中...'
  })
  return { field, set, forget, ask, isKnown, missing }
}
