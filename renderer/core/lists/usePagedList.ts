import { useQuery } from '@tanstack/vue-query'
import { computed, proxyRefs, shallowRef, watch } from 'vue'
import { askAgainWhenShown } from '@/core/askAgainWhenShown'
import { inquire } from '@/core/inquiry'
import { queryClient } from '@/core/queryClient'
import { reasonOf } from '@/core/response'
import { pagesOf } from './foundIn'
import { readPage } from './page'
import { type ListOptions, type PageWish, type ShownList, useQuestion } from './question'

interface PagedListOptions<Row, Question extends object> extends ListOptions<Row, Question> {
  /** Rows per page at first. */
  limit?: number
  /** Where another page size leads: to the first page, or to the one of the same number. */
  resizeTo?: 'first' | 'same'
  /** What a failed load leaves of the rows shown before. */
  afterFailure?: 'keep' | 'empty'
}

export interface PagedList<Row, Question extends object = object> extends ShownList<Row> {
  readonly question: Question
  /** As it was asked last: in the fields of `question`, something else may have been typed since. */
  readonly lastQuestion: Question
  readonly page: number
  readonly limit: number
  /** Asks for the first page with the question as it stands; `reload` does so for the same page. */
  search: () => Promise<unknown>
  /** Takes the question back to its first values. */
  clear: () => void
  go: (page: number) => Promise<unknown>
  resize: (limit: number) => Promise<unknown>
}

/** A list that is read page by page. */
export function usePagedList<Row, Question extends object = object>(
  options: PagedListOptions<Row, Question>,
): PagedList<Row, Question> {
  const { failure = '加载失败' } = options
  const { question, ask, latest, shown, forget, resting, clear } = useQuestion<Row, Question>(options.question)
  const asked = shallowRef(ask<PageWish>({ page: 1, limit: options.limit ?? 20 }))
  const started = shallowRef(!options.waits)

  const operations = new Set<unknown>([options.load])
  const query = useQuery(
    computed(() => {
      const { call, number, question } = asked.value
      return {
        queryKey: ['list', call],
        queryFn: ({ signal }: { signal: AbortSignal }) =>
          inquire(
            async () => ({ ...(await readPage(options.load(question, signal), operations)), to: number }),
            operations,
          ),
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

  function askFor(wish: Partial<PageWish>, isOther = false) {
    const { page, limit } = asked.value.question
    asked.value = ask({ page, limit, ...wish }, isOther)
    started.value = true
    return query.refetch({ cancelRefetch: false })
  }

  watch(query.data, (answer) => {
    if (!answer) return
    const { page, limit } = asked.value.question
    const last = Math.ceil((answer.total ?? 0) / limit) || 1
    if (answer.rows.length || page === 1) shown.value = [answer]
    // Deleting the last row of the last page, or a search on page 3, leads to a page without rows.
    else void askFor({ ...asked.value.question, page: Math.min(last, page - 1) })
  })
  watch(query.isError, (failed) => {
    if (!failed) return
    if (options.afterFailure === 'empty') shown.value = []
    else forget()
  })

  async function all() {
    const { question } = asked.value
    const { signal } = new AbortController()
    const rows: Row[] = []
    for await (const page of pagesOf((wish) => inquire(() => options.load({ ...question, ...wish }, signal))))
      rows.push(...page)
    return rows
  }

  const rows = computed(() => shown.value[0]?.rows ?? [])
  return proxyRefs({
    question,
    lastQuestion: computed(() => {
      const { page: _page, limit: _limit, ...fields } = asked.value.question
      return fields as object as Question
    }),
    rows,
    total: computed(() => (resting.value ? undefined : (shown.value[0]?.total ?? shown.value[0]?.rows.length))),
    asked: latest,
    resting,
    page: computed(() => asked.value.question.page),
    limit: computed(() => asked.value.question.limit),
    loading: query.isFetching,
    failure: computed(() =>
      query.isError.value && !query.isFetching.value ? (reasonOf(query.error.value) ?? failure) : undefined,
    ),
    search: () => askFor({ page: 1 }, true),
    reload: () => askFor({}),
    all,
    clear,
    go: (page: number) => askFor({ page }),
    resize: (limit: number) => askFor(options.resizeTo === 'same' ? { limit } : { limit, page: 1 }),
  }) as PagedList<Row, Question>
}
