import { hashKey } from '@tanstack/vue-query'
import { computed, shallowRef } from 'vue'
import { queryClient } from '@/core/queryClient'

let fields = 0

/**
 * A field of a store that the services fill. The query library holds its value: it is forgotten at sign-out.
 * `ask` puts there what the services say, `set` what this window knows.
 */
export function serviceField<T>(empty: T) {
  const queryKey = ['field', ++fields]
  const queryHash = hashKey(queryKey)
  const answer = shallowRef<T>()
  // A store shows it for as long as the window lives.
  queryClient.setQueryDefaults(queryKey, { gcTime: Infinity })
  queryClient.getQueryCache().subscribe(({ query }) => {
    if (query.queryHash === queryHash) answer.value = queryClient.getQueryData<T>(queryKey)
  })
  const field = computed(() => answer.value ?? empty)
  const set = (value: T) => {
    // An answer still under way is older than this value.
    void queryClient.cancelQueries({ queryKey }, { silent: true })
    queryClient.setQueryData<T>(queryKey, value)
  }
  const ask = (queryFn: () => Promise<T>, staleTime = 0) => queryClient.fetchQuery<T>({ queryKey, queryFn, staleTime })
  return { field, set, ask }
}
