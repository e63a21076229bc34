/*
 * Times how fast the goods of a category are drawn, then how the library copes when many pages of
 * them are loaded. The last category clicked is the one that is then filled page by page, so the
 * order of names matters. Memory is read before the filling and after the scrolling.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { signIn } from '../support/signIn'
import { openWorkbench } from '../support/workbench'
import { figure, median } from './figures'
import { scrollThrough, timeUntil } from './measures'

const MiB = 2 ** 20

/** What the page holds after it was tidied up. */
async function memoryOf(page: Page) {
  const devtools = await page.context().newCDPSession(page)
  await devtools.send('HeapProfiler.collectGarbage')
  const { usedSize } = await devtools.send('Runtime.getHeapUsage')
  await devtools.detach()
  return usedSize
}

test('leafing through the library', async () => {
  const workbench = await openWorkbench()
  const page = await workbench.mainWindow()
  await signIn(page, '13800000001', '设计师')
  await page.getByRole('complementary').getByText('公共库', { exact: true }).click()
  await page.getByRole('article').first().waitFor()

  const categories = page.getByRole('group', { name: '一级分类' })
  const drawn: number[] = []
  for (const name of ['沙发座椅', '桌几', '床具', '柜架', '灯具', '布艺软装', '饰品摆件', '绿植花艺', '全部']) {
    const category = categories.getByRole('button', { name })
    drawn.push((await timeUntil(category, 'article', 'goods/es')).afterAnswer)
  }
  // timeUntil gives NaN when it finds no matching call, and that must not get into the median.
  expect(drawn.every(Number.isFinite)).toBe(true)

  const before = await memoryOf(page)
  const box = page.locator('.goods-index .box')
  // Page 1 is already there. 3,000 goods in 50 pages are 60 a page.
  for (let number = 2; number <= 50; number++) {
    // The wait is set up before the scroll, or a quick answer could be missed. The & keeps page 2
    // from matching page 20.
    const answer = page.waitForResponse(new RegExp(`goods/es.*pageNumber=${number}&`))
    await box.evaluate((list) => list.scrollTo(0, list.scrollHeight))
    await answer
  }
  const longest = await scrollThrough(page.locator('.goods-index'))
  const grown = (await memoryOf(page)) - before
  await workbench.close()

  figure('first page of goods drawn after its answer, median', median(drawn), 'ms', 150)
  figure('longest task while 3,000 goods are scrolled through', longest, 'ms', 50)
  figure('memory that 3,000 goods take', grown / MiB, 'MB', 150)
})
