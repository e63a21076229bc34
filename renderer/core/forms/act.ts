import { type Asked, makeStale } from '@/core/answers'
import { ask, type QuestionOptions, toast } from '@/core/prompts'
import { type ApiResponse, isSuccess, reasonOf } from '@/core/response'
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
  /** Operations whose answers are no longer true: whoever shows them asks anew. */
  stale?: Asked[]
}

/**
 * Has a service change something and tells the user how that ended. Gives the service's answer, or nothing when the
 * user declined or the change was not made.
 */
export async function act<T>(call: () => Promise<ApiResponse<T> | undefined>, texts: Act = {}) {
  if (texts.ask && !(await ask(texts.ask, { deletes: texts.deletes, ...texts.asking }))) {
    if (texts.declined) toast('info', texts.declined)
    return undefined
  }
  let reason: string | undefined
  const answer = await call().catch((failure: unknown) => void (reason = reasonOf(failure)))
  if (!answer || !isSuccess(answer)) {
    const text = answer?.message || answer?.msg || reason || texts.failed
    if (text) toastOnce('error', text)
    return undefined
  }
  if (texts.done) toast('success', texts.done)
  await makeStale(...(texts.stale ?? []))
  return answer
}
