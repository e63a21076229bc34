import { shallowReactive } from 'vue'

let last = 0
const open = shallowReactive(new Set<number>())

/** Every dialog and every question that waits for the user says so here. */
export function whileAsked<Answer>(answer: Promise<Answer>) {
  const number = ++last
  open.add(number)
  return answer.finally(() => open.delete(number))
}

/** Tells whether the user has been asked something since and hasn't answered yet: who waits for that isn't working. */
export function markQuestions() {
  const before = last
  return () => [...open].some((number) => number > before)
}
