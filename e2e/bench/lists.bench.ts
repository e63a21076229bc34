import type { Locator } from 'playwright-core'
import { expect, test } from 'vitest'
import { openGallery } from '../support/gallery'
import { figure, median } from './figures'

/** Scrolls from top to end, every frame to rows not seen before, and gives the longest task that kept the page busy. */
const scrollThrough = (list: Locator) =>
  list.locator('.box').evaluate(async (box) => {
    const tasks = [0]
    const observer = new PerformanceObserver((seen) => tasks.push(...seen.getEntries().map(({ duration }) => duration)))
    observer.observe({ type: 'longtask' })
    const frame = () => new Promise(requestAnimationFrame)
    const step = Math.max(box.clientHeight, box.scrollHeight / 200)
    for (let top = 0; top < box.scrollHeight; top += step) {
      box.scrollTop = top
      await frame()
    }
    await new Promise((done) => setTimeout(done, 200))
    observer.disconnect()
    return Math.max(...tasks)
  })

test('scrolling through long lists', async () => {
  const gallery = await openGallery()
  try {
    const page = await gallery.show('ManyRows')
    await page.setViewportSize({ width: 1700, height: 960 })
    const cards = page.locator('.card-grid .list-scroll')
    const rows = page.getByRole('table')
    await cards.locator('article').first().waitFor()
    await rows.getByRole('cell').first().waitFor()

    const times = { cards: [] as number[], rows: [] as number[] }
    for (let round = 0; round < 3; round++) {
      times.cards.push(await scrollThrough(cards))
      times.rows.push(await scrollThrough(rows))
    }
    expect(await page.locator('article').count()).toBeGreaterThan(0)
    figure('longest task while 5,000 cards are scrolled through', median(times.cards), 'ms', 50)
    figure('longest task while 1,000 table rows are scrolled through', median(times.rows), 'ms', 50)

    const wide = await gallery.show('WideTable')
    await wide.getByRole('cell').first().waitFor()
    const drawn: number[] = []
    for (const number of ['2', '3', '4']) {
      await wide.locator('.el-pager').getByText(number, { exact: true }).click()
      drawn.push(await scrollThrough(wide.getByRole('table')))
    }
    figure('longest task while pages of 1,000 rows with 18 columns are turned and scrolled', median(drawn), 'ms', 100)
  } finally {
    await gallery.close()
  }
})
