import { giveNoWord } from './failing'

/** What every service answers with. The platform's own services put the payload into `data`, mall and IM into `result`. */
export interface ApiResponse<T = unknown> {
  code: number
  message?: string
  msg?: string
  success?: boolean
  data?: T
  result?: T
}

/** A call that brought nothing: the service refused it, answered with an error status, or not at all. */
export class RequestFailure extends Error {
  override name = 'RequestFailure'

  constructor(
    message: string,
    /** What the service answered, if it did. */
    readonly body?: unknown,
  ) {
    super(message)
  }

  /** The service's own words for it. */
  get reason(): string | undefined {
    return reasonIn(this.body as Partial<ApiResponse> | undefined)
  }
}

/** The service has answered, and didn't do it. */
export class Refusal extends RequestFailure {}

/** Whoever made the call has ended it, or their sign-in has: nobody has anything to tell, their own words neither. */
export class CalledOff extends RequestFailure {
  constructor() {
    super('')
    giveNoWord()
  }
}

/** Somebody who presses again might do it twice. */
export const resultUnknown = '没有收到结果，可能已经完成，请查看后再操作'

/** Something was to be changed, and no answer came: nobody knows whether it was done. */
export class NoAnswer extends RequestFailure {
  constructor(message = resultUnknown) {
    super(message)
  }

  /** Whoever says that it failed would say something that isn't known. */
  override get reason() {
    return this.message
  }
}

/** What users read of a change that a service refused without a word. */
export const unexplained = '操作失败，请稍后重试'

/** What the service said when a call failed, if it did. */
export const reasonOf = (failure: unknown) => (failure instanceof RequestFailure ? failure.reason : undefined)

export const reasonIn = (answer?: Partial<ApiResponse>) => answer?.message || answer?.msg

/** Answers to operations with success codes of their own, and whether theirs is one. */
const judged = new WeakMap<object, boolean>()

export function judge(answer: ApiResponse, success: number[]) {
  judged.set(answer, success.includes(answer.code))
}

/** Whether the service did what it was asked for. */
export const isSuccess = (answer: ApiResponse) => judged.get(answer) ?? answer.code === 200

/** Why an answer is none. A call that ended without one was told about already. */
export const refusalOf = (answer?: Partial<ApiResponse>) => new Refusal(reasonIn(answer) || unexplained, answer)

/**
 * The payload of an answer, `null` when there is none yet. Whatever isn't a success fails here, so that a list or a form
 * can show why.
 */
export async function payload<T>(call: Promise<ApiResponse<T> | undefined>): Promise<T> {
  const answer = await call
  if (!answer || !isSuccess(answer)) throw refusalOf(answer)
  return (answer.data ?? answer.result ?? null) as T
}

/** The same for a record that somebody changes or goes on with: without it, nothing may stand in its place. */
export async function found<T>(call: Promise<ApiResponse<T> | undefined>, failure?: string) {
  const record = await payload(call)
  if (!record) throw refusalOf({ message: failure })
  return record
}
