import type { Locator } from 'playwright-core'

/** Clicks, and tells after how many ms another element of that kind is painted, and how long ago the answer had come. */
export const timeUntil = (press: Locator, kind: string, operation: string) =>
  press.evaluate(
    (element, { kind, operation }) => {
      const first = () => document.querySelector(kind)
      const before = first()
      // Pictures would soon leave no room for the call.
      performance.clearResourceTimings()
      const begun = performance.now()
      ;(element as HTMLElement).click()
      return new Promise<{ all: number; afterAnswer: number }>((done) => {
        const look = () => {
          const isNew = first() && first() !== before
          if (!isNew) requestAnimationFrame(look)
          // The frame that holds it is painted before the next task.
          else
            setTimeout(() => {
              const calls = performance.getEntriesByType('resource') as PerformanceResourceTiming[]
              const answered = calls.findLast(({ name }) => name.includes(operation))?.responseEnd ?? NaN
              done({ all: performance.now() - begun, afterAnswer: performance.now() - answered })
            })
        }
        requestAnimationFrame(look)
      })
    },
    { kind, operation },
  )

/** Scrolls from top to end, every frame to rows not seen before, and gives the longest task that kept the page busy. */
export const scrollThrough = (list: Locator) =>
  list.locator('.box').evaluate(async (box) => {
    const tasks = [0]
    const observer = new PerformanceObserver((seen) => tasks.push(...seen.getEntries().map(({ duration }) => duration)))
    observer.observe({ type: 'longtask' })
    const frame = () => new Promise(requestAnimationFrame)
    // A list that grows would never end.
    const end = box.scrollHeight
    const step = Math.max(box.clientHeight, end / 200)
    for (let top = 0; top < end; top += step) {
      box.scrollTop = top
      await frame()
    }
    await new Promise((done) => setTimeout(done, 200))
    observer.disconnect()
    return Math.max(...tasks)
  })
