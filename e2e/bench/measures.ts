import type { Locator, Page } from 'playwright-core'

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

/** The local services only have drawings, which the page's own thread would paint. */
export async function holdPhotographs(page: Page, pictures = '**/pictures/rooms/**') {
  const photograph = async (width: number) => {
    const picture = await page.evaluate((width) => {
      const canvas = Object.assign(document.createElement('canvas'), { width, height: (width * 3) / 4 })
      const context = canvas.getContext('2d')!
      for (let place = 0; place < width; place += 10) {
        context.fillStyle = `hsl(${place} 50% 50%)`
        context.fillRect(place, place / 2, width / 4, width / 4)
      }
      return canvas.toDataURL('image/jpeg').split(',')[1]!
    }, width)
    return { contentType: 'image/jpeg', body: Buffer.from(picture, 'base64') }
  }
  const [whole, small] = [await photograph(1600), await photograph(300)]
  await page.route(pictures, (route) => route.fulfill(route.request().url().includes('x-oss-process') ? small : whole))
}

/** Scrolls to the end as a mouse wheel does, and gives the longest task and how many rows were built on the way. */
export const wheelThrough = (list: Locator) =>
  list.locator('.box').evaluate(async (box) => {
    const tasks = [0]
    const observer = new PerformanceObserver((seen) => tasks.push(...seen.getEntries().map(({ duration }) => duration)))
    observer.observe({ type: 'longtask' })
    const count = (node: Node) =>
      node instanceof Element ? Number(node.matches('.row')) + node.querySelectorAll('.row').length : 0
    let built = 0
    const watching = new MutationObserver((changes) =>
      changes.forEach(({ addedNodes }) => addedNodes.forEach((node) => (built += count(node)))),
    )
    watching.observe(box, { childList: true, subtree: true })
    while (box.scrollTop + box.clientHeight < box.scrollHeight - 1) {
      box.scrollTop += 100
      await new Promise(requestAnimationFrame)
    }
    await new Promise((done) => setTimeout(done, 200))
    observer.disconnect()
    watching.disconnect()
    return { longest: Math.max(...tasks), built }
  })

/** From now on the page has an ordinary office computer's processor. */
export async function slowDown(page: Page) {
  const devtools = await page.context().newCDPSession(page)
  await devtools.send('Emulation.setCPUThrottlingRate', { rate: 4 })
}
