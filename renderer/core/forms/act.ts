import { type Asked, makeStale } from '@/core/answers'
import { ask, type QuestionOptions, toast } from '@/core/prompts'
import { type ApiResponse, isSuccess, NoAnswer, reasonIn, reasonOf, RequestFailure, unexplained } from '@/core/response'
import { toastOnce } from '@/core/toastOnce'

export interface Act {
  /** Asked first; nothing happens without consent. */
  ask?: Parameters<typeof ask>[0]
  asking?: QuestionOptions
  /** What is asked about would be gone for good. */
  deletes?: boolean
  /** Told when the user declined. */
  declined?: string
  /** Told when the service did it. */
  done?: string
  /** Told when it didn't and gives no reason of its own. */
  failed?: string
  /** Held by whoever can press again: what may have been done without an answer is done once more only with consent. */
  attempt?: { mayBeDone?: boolean }
  /** Operations whose answers are no longer true: whoever shows them asks anew. */
  stale?: Asked[]
}

const unheard = '上次没有收到结果，可能已经完成。'

/** The marks of what can be made from several screens: one for each record that it is made of. */
export function attempts() {
  const known = new Map<number | string, NonNullable<Act['attempt']>>()
  return (record: number | string) => known.get(record) ?? known.set(record, {}).get(record)
}

/**
 * Has a service change something and tells the user how that ended. Gives the service's answer, or nothing when the
 * user declined or the change was not made.
 */
export async function act<T>(call: () => Promise<ApiResponse<T> | undefined>, texts: Act = {}) {
  const { attempt = {} } = texts
  const question = attempt.mayBeDone ? [unheard, texts.ask ?? '确定再提交一次吗?'].flat() : texts.ask
  if (question && !(await ask(question, { deletes: attempt.mayBeDone || texts.deletes, ...texts.asking }))) {
    if (texts.declined) toast('info', texts.declined)
    return undefined
  }
  let failure: unknown
  const answer = await call().catch((thrown: unknown) => void (failure = thrown))
  const isDone = Boolean(answer && isSuccess(answer))
  // A refusal says nothing about an earlier attempt.
  attempt.mayBeDone = !isDone && (attempt.mayBeDone || failure instanceof NoAnswer)
  const text = isDone ? undefined : whyNot(answer, failure, texts.failed)
  if (text) toastOnce('error', text)
  else if (isDone && texts.done) toast('success', texts.done)
  // Whatever the outcome: it may have been done without an answer, or refused since somebody else has changed something.
  await makeStale(...(texts.stale ?? []))
  return isDone ? answer : undefined
}

/** For what the user goes on with: where it can't be had they are told why, and nothing comes. */
export const orTell = <T>(reading: Promise<T>) =>
  reading.catch((failure: unknown) => toastOnce('error', whyNot(undefined, failure) ?? unexplained))

/** Without answer and failure, the service's refusal was told, or the call has told itself why it wasn't made. */
function whyNot(answer: ApiResponse | void, failure: unknown, own?: string) {
  if (answer) return reasonIn(answer) || own || unexplained
  if (failure === undefined) return own
  return reasonOf(failure) || own || (failure instanceof RequestFailure ? failure.message : unexplained)
}
