/** What a list, a record or a form comes to know while it asks the services. */
interface Inquiry {
  /** The operations that it called. */
  readonly operations: Set<unknown>
  /** Why one of its calls was refused. */
  refusal?: Error
}

let current: Inquiry | undefined

/** The inquiry that a call belongs to. As in a `watchEffect`, only calls count that are made before the first `await`. */
export const currentInquiry = () => current

const sources = new WeakMap<object, unknown>()

/** An answer, what it brings, and the rows in that. */
function partsOf(answer: unknown) {
  const { data, result } = (answer ?? {}) as { data?: unknown; result?: unknown }
  const body = data ?? result
  const { list, records } = (body ?? {}) as { list?: unknown; records?: unknown }
  return [answer, body, list, records].filter((part) => typeof part === 'object' && part !== null)
}

/** Remembers which operation has given an answer. */
export function attribute(answer: unknown, operation: unknown) {
  for (const part of partsOf(answer)) sources.set(part, operation)
}

/** The operations behind an answer, also behind one that was put together from the parts of others. */
export const sourcesOf = (answer: unknown) => partsOf(answer).flatMap((part) => sources.get(part) ?? [])

/** Asks, collecting the operations that are called for it. Where the services refused, it fails with their reason. */
export async function inquire<Answer>(ask: () => Promise<Answer>, operations = new Set<unknown>()) {
  const outer = current
  const inquiry: Inquiry = (current = { operations })
  let answer: Promise<Answer>
  try {
    answer = ask()
  } finally {
    current = outer
  }
  return answer.catch((error) => {
    throw inquiry.refusal ?? error
  })
}
