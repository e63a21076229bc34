/*
 * Leafs through the wholesale mall and then a shop, both filled up by answers made here from the
 * first real goods. Categories are timed first, then each list is loaded to its end and scrolled,
 * and at last the shop's tabs are changed back and forth. The made-up answers have to be in place
 * before the first of these screens is opened.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import type { Product } from '#contract/records/product'
import { signIn } from '../support/signIn'
import { openWindow } from '../support/workbench'
import { figure, median } from './figures'
import { scrollThrough, timeUntil } from './measures'

/** Answers with the first goods over and over, as far as a large house would have goods. */
async function stock(page: Page, operation: string, total: number) {
  let known: Product[] | undefined
  // Counts on through all answers of this route, so copies of one product differ in id, even when
  // a page is asked for again.
  let id = 1_000_000
  await page.route(new RegExp(operation), async (route) => {
    const query = new URL(route.request().url()).searchParams
    const [number, limit] = [Number(query.get('page')), Number(query.get('limit'))]
    // The first call goes through to the service, and later ones reuse its goods.
    known ??= ((await (await route.fetch()).json()) as { data: { list: Product[] } }).data.list
    // With a limit of 60 and a total of 1000, page 17 starts at 960 and gets 40 goods. Page 18
    // would get a negative length, which makes an empty list.
    const from = (number - 1) * limit
    const list = Array.from({ length: Math.min(limit, total - from) }, (_, at) => ({
      ...known![at % known!.length]!,
      id: id++,
    }))
    await route.fulfill({ json: { code: 200, data: { list, total } } })
  })
}

/** Loads all there is, then goes through it. */
async function leafThrough(page: Page, goods: string) {
  await page.locator(`${goods} .box`).evaluate(async (box) => {
    // Ends when the list says that everything is loaded. One scroll to the end per frame asks for
    // the next page.
    while (!box.textContent?.includes('已加载完毕')) {
      box.scrollTo(0, box.scrollHeight)
      await new Promise(requestAnimationFrame)
    }
  })
  return scrollThrough(page.locator(goods))
}

test('leafing through a shop and the wholesale mall', async () => {
  const { workbench, page } = await openWindow()
  await page.setViewportSize({ width: 1700, height: 960 })
  await signIn(page, '13800000001', '小店管理员')
  await stock(page, 'airGuard/products', 2000)
  await stock(page, 'front/allProducts', 1000)

  await page.getByRole('complementary').getByText('批发商城', { exact: true }).click()
  await page.getByRole('article').first().waitFor()
  const drawn: number[] = []
  for (const name of ['沙发座椅', '桌几', '床具', '灯具', '全部']) {
    const category = page.getByRole('group', { name: '一级分类' }).getByRole('button', { name })
    drawn.push((await timeUntil(category, 'article', 'airGuard/products')).afterAnswer)
  }
  expect(drawn.every(Number.isFinite)).toBe(true)
  const wholesale = await leafThrough(page, '.card-grid')

  await page.getByText('小店主页', { exact: true }).first().click()
  const tab = (name: string) => page.getByRole('tab', { name, exact: true })
  await tab('小店商品').click()
  await page.getByRole('article').first().waitFor()
  const shop = await leafThrough(page, '.shop-products .card-grid')
  const changes: number[] = []
  for (let round = 0; round < 5; round++) {
    await tab('设计师').click()
    // The goods must be out of sight first, so that the click really comes from another tab.
    await page.locator('.shop-products article').first().waitFor({ state: 'hidden' })
    // Takes the time since the click, which does not depend on a new call being made.
    changes.push((await timeUntil(tab('小店商品'), '.shop-products article', 'allProducts')).all)
  }
  await workbench.close()

  figure('first page of wholesale goods drawn after its answer, median', median(drawn), 'ms', 150)
  figure('longest task while 2,000 wholesale goods are scrolled through', wholesale, 'ms', 50)
  figure('longest task while 1,000 goods of a shop are scrolled through', shop, 'ms', 50)
  figure("back to a shop's goods from another of its tabs, median", median(changes), 'ms', 100)
})
