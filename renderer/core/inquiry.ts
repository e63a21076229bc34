/** What a list, a record or a form comes to know while it asks the services. */
export interface Inquiry {
  /** The operations that it called. */
  readonly operations: Set<unknown>
  /** Why one of its calls was refused. */
  refusal?: Error
}

let current: Inquiry | undefined

/** The inquiry that a call belongs to. As in a `watchEffect`, only calls count that are made before the first `await`. */
export const currentInquiry = () => current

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
