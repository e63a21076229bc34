interface ThrottleOptions {
  /** Runs at the first call of a quiet time. */
  leading?: boolean
  /** Runs once more at the end of the wait, when calls came meanwhile. */
  trailing?: boolean
}

/** Runs a function at most once in `wait` ms. Calls in between get the latest result. */
export function throttle<Args extends unknown[], Result>(
  run: (...args: Args) => Result,
  wait: number,
  { leading = true, trailing = true }: ThrottleOptions = {},
) {
  let last = 0
  let pending: ReturnType<typeof setTimeout> | undefined
  let result: Result | undefined

  return (...args: Args) => {
    const now = Date.now()
    if (!last && !leading) last = now
    const remaining = wait - (now - last)
    // More than the whole wait: the clock was set back.
    if (remaining <= 0 || remaining > wait) {
      clearTimeout(pending)
      pending = undefined
      last = now
      result = run(...args)
    } else if (!pending && trailing) {
      pending = setTimeout(() => {
        last = leading ? Date.now() : 0
        pending = undefined
        result = run(...args)
      }, remaining)
    }
    return result
  }
}

let passed = -Infinity

/** One gate for the whole window: passes when nothing has passed for `period` ms. */
export function onceEvery(period: number) {
  // The time of day may be set back.
  const now = performance.now()
  if (now - passed < period) return false
  passed = now
  return true
}
