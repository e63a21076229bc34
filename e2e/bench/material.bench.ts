/*
 * Opens goods from the library and goes back, twice a round: once to time the page after its
 * answer, once to time the first picture after the click. Each opening takes another tile, so no
 * goods are measured a second time. The medians of both become the figures.
 */
import type { Locator } from 'playwright-core'
import { expect, test } from 'vitest'
import { press } from '../support/press'
import { signIn } from '../support/signIn'
import { openWorkbench } from '../support/workbench'
import { figure, median } from './figures'
import { timeUntil } from './measures'

const rounds = 6

/** Clicks, and tells after how many ms the first picture of the opened goods can be seen. */
const timeToPicture = (card: Locator) =>
  card.evaluate(async (element) => {
    // Clock and click are both in the page, so the way from the test process to the browser is not
    // counted.
    const begun = performance.now()
    ;(element as HTMLElement).click()
    const picture = () => document.querySelector<HTMLImageElement>('.goods-detail .el-carousel img')
    while (!picture()?.complete) await new Promise(requestAnimationFrame)
    // A picture that failed to load also counts as complete, but decode rejects for it and the
    // test fails.
    await picture()!.decode()
    return performance.now() - begun
  })

test('the page of goods', async () => {
  const workbench = await openWorkbench()
  const page = await workbench.mainWindow()
  await signIn(page, '13800000001', '设计师')
  await page.getByRole('complementary').getByText('公共库', { exact: true }).click()
  // The pictures of a library alone would fill what the browser notes of calls.
  await page.evaluate(() => performance.setResourceTimingBufferSize(10_000))
  // Round 0 takes tiles 0 and 1, round 5 takes 10 and 11, so the library has to show at least 12.
  const card = (place: number) => page.locator('.goods-tile').nth(place).getByRole('button').first()
  const times = { page: [] as number[], picture: [] as number[] }
  for (let round = 0; round < rounds; round++) {
    times.page.push((await timeUntil(card(2 * round), '.goods-detail h2', '/goods/sku/')).afterAnswer)
    await press(page, '返回')
    times.picture.push(await timeToPicture(card(2 * round + 1)))
    await press(page, '返回')
  }
  await workbench.close()

  expect(times.page.every(Number.isFinite)).toBe(true)
  figure('page of goods drawn after its answer, median', median(times.page), 'ms', 100)
  figure('first picture of goods seen after the click, median', median(times.picture), 'ms', 300)
})
