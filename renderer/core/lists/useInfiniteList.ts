import { useInfiniteQuery } from '@tanstack/vue-query'
import { computed, proxyRefs, ref, shallowRef, toRaw, watch } from 'vue'
import { askAgainWhenShown } from '@/core/askAgainWhenShown'
import { inquire } from '@/core/inquiry'
import { queryClient } from '@/core/queryClient'
import { reasonOf } from '@/core/response'
import { type AnsweringPage, readPage } from './page'
import { type ListOptions, type ShownList, useQuestion } from './question'

export interface InfiniteListOptions<Row, Question extends object> extends ListOptions<Row, Question> {
  /** Rows per page. */
  limit?: number
  /** Which page is the last: an empty one, one with fewer rows than asked for, or the one that completes the total. */
  end?: 'empty' | 'short' | 'total'
  /** What tells rows apart, a field or more: one that moved to a further page meanwhile is shown once. */
  rowKey?: keyof Row | ((row: Row) => unknown)
  /** How long the user waits before a further page is asked for, in ms. */
  pause?: number
}

export interface InfiniteList<Row, Question extends object = object> extends ShownList<Row> {
  readonly question: Question
  /** All rows have arrived. */
  readonly ended: boolean
  readonly loadingMore: boolean
  /** The text to show after a further page that didn't arrive. */
  readonly moreFailure: string | undefined
  /** Starts anew with the question as it stands. */
  search: () => Promise<unknown>
  /** Takes the question back to its first values. */
  clear: () => void
  /** Asks for the next page, unless one is on its way or none is left. A failed page is asked for again. */
  more: () => Promise<unknown>
}

/** A list that grows while the user scrolls. */
export function useInfiniteList<Row, Question extends object = object>(
  options: InfiniteListOptions<Row, Question>,
): InfiniteList<Row, Question> {
  const { limit = 20, end = 'empty', rowKey = 'id' as keyof Row, failure = '加载失败', pause = 0 } = options
  const { question, ask, latest, shown, forget, resting, clear } = useQuestion<Row, Question>(options.question)
  const asked = shallowRef(ask({ limit }))
  const started = shallowRef(!options.waits)

  const isLast = (page: AnsweringPage<Row>, pages: AnsweringPage<Row>[]) =>
    !page.rows.length ||
    (end === 'short' && page.rows.length < limit) ||
    (end === 'total' && pages.reduce((count, { rows }) => count + rows.length, 0) >= (page.total ?? 0))

  const operations = new Set<unknown>([options.load])

  /** The rows of a page, and those before it that nobody would see because the list has shrunk meanwhile. */
  async function read({ number, question }: typeof asked.value, page: number, signal: AbortSignal) {
    const rowsOf = (page: number) => readPage(options.load({ ...question, page }, signal), operations)
    const answer = await rowsOf(page)
    const last = shown.value.at(-1)
    const isNext = last?.to === number && page > shown.value.length
    const gone = isNext ? (last.total ?? 0) - (answer.total ?? Infinity) : 0
    const first = Math.max(1, page - Math.ceil(Math.max(0, gone) / limit))
    const before = await Promise.all(Array.from({ length: page - first }, (_, index) => rowsOf(first + index)))
    return { ...answer, to: number, missed: before.flatMap(({ rows }) => rows) }
  }

  const query = useInfiniteQuery(
    computed(() => {
      const now = asked.value
      return {
        queryKey: ['list', now.call],
        queryFn: ({ pageParam, signal }: { pageParam: number; signal: AbortSignal }) =>
          inquire(() => read(now, pageParam, signal), operations),
        initialPageParam: 1,
        getNextPageParam: (last: AnsweringPage<Row>, pages: AnsweringPage<Row>[], page: number) =>
          isLast(last, pages) ? undefined : page + 1,
        meta: { operations },
        enabled: started.value,
        gcTime: 0,
        structuralSharing: false,
        shallow: true,
      }
    }),
    queryClient,
  )
  askAgainWhenShown(query)
  watch([query.data, query.isError], ([answer, failed]) => {
    if (answer) shown.value = answer.pages
    else if (failed) forget()
  })

  function search() {
    asked.value = ask({ limit }, true)
    started.value = true
    return query.refetch({ cancelRefetch: false })
  }

  const told = computed(() =>
    query.isError.value && !query.isFetching.value ? (reasonOf(query.error.value) ?? failure) : undefined,
  )
  const pausing = ref(false)
  async function more() {
    if (query.isFetching.value || pausing.value || !query.hasNextPage.value) return
    const { call } = asked.value
    if (pause) {
      pausing.value = true
      await new Promise((over) => setTimeout(over, pause))
      pausing.value = false
    }
    // Something else may have been asked for meanwhile.
    if (call === asked.value.call) await query.fetchNextPage({ cancelRefetch: false })
  }

  return proxyRefs({
    question,
    rows: computed(() =>
      withoutRepeats(
        shown.value.flatMap(({ missed = [], rows }) => [...missed, ...rows]),
        rowKey,
      ),
    ),
    total: computed(() => (resting.value ? undefined : shown.value.at(-1)?.total)),
    asked: latest,
    resting,
    ended: computed(() => query.isSuccess.value && !query.hasNextPage.value),
    // Rows that are only asked for again stay in use: with many pages that takes a while.
    loading: query.isLoading,
    loadingMore: computed(() => pausing.value || query.isFetchingNextPage.value),
    failure: computed(() => (query.isFetchNextPageError.value ? undefined : told.value)),
    moreFailure: computed(() => (query.isFetchNextPageError.value ? told.value : undefined)),
    search,
    reload: () => query.refetch(),
    clear,
    more,
  }) as InfiniteList<Row, Question>
}

function withoutRepeats<Row>(rows: Row[], key: keyof Row | ((row: Row) => unknown)) {
  const seen = new Set<unknown>()
  return rows.filter((row) => {
    const value = typeof key === 'function' ? key(toRaw(row)) : toRaw(row)[key]
    if (value === undefined || value === null) return true
    return !seen.has(value) && seen.add(value)
  })
}
