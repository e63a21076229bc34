import { watch } from 'vue'
import type { PageWish } from '@/core/lists/question'
import type { PageAnswer } from '@/core/lists/page'
import { usePagedList } from '@/core/lists/usePagedList'

/** What both lists of a factory are asked with. */
export interface Asked {
  keywords: string
  limit: number
}

/** Begins with what the other list was asked, where the page hasn't cleared it. */
export function useQuotingList<Row>(
  asked: Asked,
  load: (question: { keywords: string } & PageWish) => Promise<PageAnswer<Row> | undefined>,
  failure: string,
) {
  const list = usePagedList<Row, { keywords: string }>({
    question: { keywords: asked.keywords },
    limit: asked.limit,
    load: (question) => load(question),
    failure,
  })
  watch(
    () => ({ keywords: list.question.keywords, limit: list.limit }),
    (now) => Object.assign(asked, now),
  )
  return list
}
