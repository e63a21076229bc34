import { QueryClient } from '@tanstack/vue-query'

/**
 * How long an answer needn't be asked for again, in ms. One that is dated in the future is as old as any: the computer's
 * clock was set back.
 */
export const freshFor =
  (time: number) =>
  ({ state }: { state: { dataUpdatedAt: number } }) =>
    state.dataUpdatedAt > Date.now() ? -Infinity : time

/** What the services have told this page. `answers.ts` tells how it is asked for, and when it is asked for anew. */
export const queryClient = new QueryClient({
  defaultOptions: {
    // The services may run on this computer, where being offline says nothing. A failure is shown at once, with "try
    // again", and whatever had failed is asked for when the network is back.
    queries: {
      networkMode: 'always',
      retry: false,
      staleTime: freshFor(0),
      // An answer is replaced, never changed; making all its parts reactive takes longer than drawing them.
      shallow: true,
      refetchOnWindowFocus: false,
      refetchOnReconnect: ({ state }) => state.status === 'error' && 'always',
    },
    mutations: { networkMode: 'always' },
  },
})

/** At sign-out: ends what is still being asked and forgets every answer. */
export function forgetAnswers() {
  // Whoever still waits gets an error. Otherwise they would be given the last answer, the former user's.
  void queryClient.cancelQueries({}, { silent: true })
  queryClient.clear()
}
