/**
 * Of the two clocks that a page can read, one may be set at any time, and the other may stand still while the computer
 * sleeps. The longer of the two spans is the one that has passed.
 */
export function stopwatch() {
  const date = Date.now()
  const steady = performance.now()
  return () => Math.max(Date.now() - date, performance.now() - steady)
}

let told = Date.now()
let passed = stopwatch()

/** The time of day at the services, in milliseconds. Until the first answer has come, it is this computer's. */
export const timeAtServices = () => told + passed()

/** Takes up the `Date` of an answer. */
export function hearTime(date: unknown) {
  const time = Date.parse(String(date))
  if (Number.isNaN(time)) return
  told = time
  passed = stopwatch()
}
