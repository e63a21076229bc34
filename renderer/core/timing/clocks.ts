import { customRef } from 'vue'

/**
 * Of the two clocks that a page can read, one may be set at any time, and the other may stand still while the computer
 * sleeps. The longer of the two spans counts: it is too long only where somebody has set the clock ahead.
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

/** A moment that the services wrote as text, which is the time in China wherever it is read. */
export const momentOf = (text: string) => Date.parse(`${text.replace(' ', 'T')}+08:00`)

/** For what is told relative to now, such as "刚刚": whoever shows that draws it anew with each minute. */
export const presentTime = customRef<number>((track, trigger) => {
  let next: ReturnType<typeof setTimeout> | undefined
  function tick() {
    next = undefined
    trigger()
  }
  function get() {
    track()
    next ??= setTimeout(tick, 60_000 - (Date.now() % 60_000))
    return timeAtServices()
  }
  return { get, set: () => {} }
})
