import { onScopeDispose, reactive } from 'vue'
import { stopwatch } from './clocks'

/**
 * Timers that end with the component that set them, or all at once by `clear`. Each run gets their signal: an answer that
 * comes after it is `aborted` is nobody's any more.
 */
export function useTimers() {
  const owner = new AbortController()
  onScopeDispose(() => owner.abort())
  let current = new AbortController()

  const set = (begin: typeof setTimeout) => (wait: number, run: (signal: AbortSignal) => unknown) => {
    const signal = AbortSignal.any([owner.signal, current.signal])
    if (signal.aborted) return
    const timer = begin(() => run(signal), wait)
    // Ends either kind.
    signal.addEventListener('abort', () => clearTimeout(timer))
  }
  return {
    every: set(setInterval as typeof setTimeout),
    after: set(setTimeout),
    clear: () => {
      current.abort()
      current = new AbortController()
    },
  }
}

/** Counts seconds down to 0, which stands for a second; then it is `over`. */
export function useCountDown(over: () => unknown = () => {}) {
  const timers = useTimers()
  const count = reactive({ left: 0, start, stop: timers.clear })

  function start(seconds: number) {
    timers.clear()
    count.left = seconds
    // Windows in the background hear a timer rarely, and a sleeping computer hears none.
    const passed = stopwatch()
    timers.every(1000, () => {
      const left = Math.round(seconds - passed() / 1000)
      count.left = Math.max(0, left)
      if (left >= 0) return
      timers.clear()
      over()
    })
  }
  return count
}

/** Runs whenever the computer has slept or its clock was set: what was counted here may be wrong by then. */
export function useClockChange(run: () => unknown) {
  const apart = () => Date.now() - performance.now()
  let last = apart()
  useTimers().every(1000, () => {
    const now = apart()
    if (Math.abs(now - last) > 2000) run()
    last = now
  })
}
