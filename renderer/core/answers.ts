import { type Query, useQuery } from '@tanstack/vue-query'
import { computed, type MaybeRefOrGetter, toValue } from 'vue'
import { askAgainWhenShown } from './askAgainWhenShown'
import { inquire } from './inquiry'
import { queryClient } from './queryClient'
import { type ApiResponse, payload } from './request'

/**
 * What the services have told this page is known by the operation and its arguments. Whoever saves something names the
 * operations whose answers are no longer true, and whoever shows such an answer asks anew:
 *
 *     const flat = useAnswer(flatDetail, () => props.id)
 *     act(() => saveFlat(flat), { stale: [flatDetail, flatsPage] })
 */
type Asks<Reply, Args extends unknown[]> = (...args: Args) => Promise<ApiResponse<Reply> | undefined>

/** A service operation, or another function that a list loads its rows with. */
export type Asked = (...args: never[]) => unknown

const numbers = new WeakMap<Asked, number>()
let last = 0
function numberOf(operation: Asked) {
  if (!numbers.has(operation)) numbers.set(operation, ++last)
  return numbers.get(operation)!
}

/** One answer for the query library, where it is asked for with settings of its own. */
export const answerOf = <Reply, Args extends unknown[]>(operation: Asks<Reply, Args>, ...args: Args) => ({
  queryKey: [numberOf(operation), ...args],
  queryFn: () => inquire(() => payload(operation(...args))),
  meta: { operations: new Set([operation]) },
})

type Given<Args extends unknown[]> = { [Index in keyof Args]: MaybeRefOrGetter<Args[Index] | undefined> }

/** Asked as soon as all arguments are there, and anew when one changes. */
const asking = <Reply, Args extends unknown[]>(operation: Asks<Reply, Args>, args: Given<Args>) => {
  const given = args.map((arg) => toValue(arg))
  return { ...answerOf(operation, ...(given as Args)), enabled: !given.includes(undefined) }
}

/** Shows what an operation answers; what it has answered before is there at once, until the new answer comes. */
export const useAnswer = <Reply, Args extends unknown[]>(operation: Asks<Reply, Args>, ...args: Given<Args>) =>
  askAgainWhenShown(
    useQuery(
      computed(() => asking(operation, args)),
      queryClient,
    ),
  )

let openings = 0

/**
 * The same for what a user decides on or changes: it is read at this opening, and nothing stands in for it until it is
 * there, nor when it doesn't come.
 */
export function useFreshAnswer<Reply, Args extends unknown[]>(operation: Asks<Reply, Args>, ...args: Given<Args>) {
  const opening = ++openings
  const asked = computed(() => {
    const answer = asking(operation, args)
    return { ...answer, queryKey: [...answer.queryKey, { opening }], gcTime: 0 }
  })
  return askAgainWhenShown(useQuery(asked, queryClient))
}

const about =
  (operations: Asked[]) =>
  ({ meta }: Query) =>
    operations.some((operation) => (meta?.operations as Set<unknown>)?.has(operation))

/** An answer under way may be older than a change: whoever waits for it gets the next one. */
export function askAgain(...operations: Asked[]) {
  const underway = { fetchStatus: 'fetching', predicate: about(operations) } as const
  for (const query of queryClient.getQueryCache().findAll(underway)) {
    void query.cancel({ silent: true })
    query.fetch().catch(() => undefined)
  }
}

/** Has whoever shows answers of these operations ask anew. Done when that has happened. */
export function makeStale(...operations: Asked[]) {
  askAgain(...operations)
  return queryClient.invalidateQueries({ predicate: about(operations) }, { cancelRefetch: false })
}

/** The same for what a user goes on with: it fails where the answers don't come, and nothing older is good enough. */
export async function readAnew(...operations: Asked[]) {
  await queryClient.refetchQueries({ predicate: about(operations), type: 'active' }, { throwOnError: true })
  return true
}
