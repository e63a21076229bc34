import { computed, reactive, ref, shallowRef, toRaw } from 'vue'
import { copyOf } from '@/core/values/copyOf'
import type { AnsweringPage, PageAnswer } from './page'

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
  /** How many rows there are in all; nothing as long as that isn't known. */
  readonly total: number | undefined
  /** Number of the question that was asked last. Further pages and reloads belong to it. */
  readonly asked: number
  /** The rows answer the question before. Nothing can be done with them, and in a moment they are gone. */
  readonly resting: boolean
  readonly loading: boolean
  /** The text to show after a failed load. */
  readonly failure: string | undefined
  /** Asks again for what is shown. */
  reload: () => Promise<unknown>
  /** The rows of all pages as they are now, where a list has pages. One that moves meanwhile may come twice. */
  all?: () => Promise<Row[]>
}

let calls = 0

/** In ms. For so long the rows of the former question may stay: quick answers don't flicker, and slow ones don't lie. */
const glance = 333

/**
 * The fields that the inputs above a list write into, and the pages that are shown. Each asking takes the fields as they
 * stand and is a query of its own, so an answer to an older one reaches nobody.
 */
export function useQuestion<Row, Question extends object>(start = {} as Question) {
  const question = reactive(copyOf(start)) as Question
  /** Number of the question that was asked last. */
  const latest = ref(0)
  let before = ''
  const shown = shallowRef<AnsweringPage<Row>[]>([])
  const answers = () => shown.value[0]?.to ?? 0

  function ask<Wish extends object>(wish: Wish, isOther = false) {
    const asked = { ...copyOf(toRaw(question)), ...wish }
    const text = JSON.stringify({ ...asked, page: 0, limit: 0 })
    if (isOther || text !== before) {
      const number = ++latest.value
      setTimeout(() => forget(number), glance)
    }
    before = text
    return { call: ++calls, number: latest.value, question: asked }
  }

  /** Takes away what doesn't answer that question or a later one. */
  function forget(number = latest.value) {
    if (answers() < number) shown.value = []
  }

  return {
    question,
    ask,
    latest,
    shown,
    forget,
    resting: computed(() => shown.value.length > 0 && answers() < latest.value),
    clear: () => {
      for (const field of Object.keys(question)) delete question[field as keyof Question]
      Object.assign(question, copyOf(start))
    },
  }
}
