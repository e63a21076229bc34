import { reactive } from 'vue'
import { copyOf } from '@/core/copyOf'
import type { PageAnswer } from './page'

export interface ListOptions<Row, Question extends object> {
  /** The fields a user asks with, and their values at first. */
  question?: Question
  /** A service operation, or a function that calls one. A save that names the operation has the list drawn anew. */
  load: (question: Question & PageWish, signal: AbortSignal) => Promise<PageAnswer<Row> | undefined>
  /** Asks nothing before it is told to search. */
  waits?: boolean
  /** Told when a load fails. */
  failure?: string
}

export interface PageWish {
  page: number
  limit: number
}

/** What every list gives to the components that draw it. */
export interface ShownList<Row> {
  readonly rows: Row[]
  readonly loading: boolean
  /** The text to show after a failed load. */
  readonly failure: string | undefined
  /** Asks again for what is shown. */
  reload: () => Promise<unknown>
}

let asked = 0

/**
 * The fields that the inputs above a list write into. Each asking takes them as they stand and is a query of its own,
 * so an answer to an older one reaches nobody.
 */
export function useQuestion<Question extends object>(start = {} as Question) {
  const question = reactive(copyOf(start)) as Question
  return {
    question,
    ask: <Wish extends object>(wish: Wish) => ({ number: ++asked, question: { ...copyOf(question), ...wish } }),
    clear: () => {
      for (const field of Object.keys(question)) delete question[field as keyof Question]
      Object.assign(question, copyOf(start))
    },
  }
}
