import { shallowReactive } from 'vue'

/** What the services are to change and haven't answered yet, also what waits for its turn. */
const changing = shallowReactive(new Set<Promise<unknown>>())

export function countAsChanging<T>(change: Promise<T>): Promise<T> {
  const ended: Promise<unknown> = change.catch(() => undefined).finally(() => changing.delete(ended))
  changing.add(ended)
  return change
}

export const isChanging = () => changing.size > 0

/** How long a change may keep anybody waiting, in ms. After that nobody knows what becomes of it. */
export const longestChange = 10_000

export const tooLate = () => new Promise<void>((done) => setTimeout(done, longestChange))

/** Done when nothing is being changed any more: whoever signs out, or takes another role, cuts nothing off. */
export const changesEnd = () => Promise.race([allEnd(), tooLate()])

async function allEnd() {
  while (changing.size) await Promise.all(changing)
}
