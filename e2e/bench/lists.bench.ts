/*
 * Scrolls long lists of the gallery from top to end and reports the longest task of each. Cards
 * and table rows stand on one page and take turns, then a wide table is scrolled on three of its
 * pages. The medians become the figures.
 */
import { expect, test } from 'vitest'
import { openGallery } from '../support/gallery'
import { figure, median } from './figures'
import { scrollThrough } from './measures'

test('scrolling through long lists', async () => {
  // Whatever fails in between, the gallery is closed.
  const gallery = await openGallery()
  try {
    const page = await gallery.show('ManyRows')
    await page.setViewportSize({ width: 1700, height: 960 })
    const cards = page.locator('.card-grid .list-scroll')
    const rows = page.getByRole('table')
    // Both lists must have drawn something first, because scrollThrough takes the height to scroll
    // from what it finds at its start.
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
    // Page 1 is on show already, so the turning begins with 2.
    for (const number of ['2', '3', '4']) {
      await wide.locator('.el-pager').getByText(number, { exact: true }).click()
      drawn.push(await scrollThrough(wide.getByRole('table')))
    }
    figure('longest task while pages of 1,000 rows with 18 columns are turned and scrolled', median(drawn), 'ms', 100)
  } finally {
    await gallery.close()
  }
})
