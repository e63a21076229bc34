/*
 * Drives the goods library of the desktop app through its real window, from narrowing a search
 * down to the way back from a detail page. One workbench and one page are opened and signed in
 * once, and the tests share them, so each test of the main window starts where the one before it
 * stopped. Most therefore open the library they need first, but the brand test clicks a tab
 * straight away and depends on the page it is left with. Requests and answers are awaited
 * alongside the clicks, because the page alone does not show whether its goods belong to the
 * latest search.
 */
import type { Page } from 'playwright-core'
import { afterAll, beforeAll, expect, test, vi } from 'vitest'
import { press } from './support/press'
import { signIn } from './support/signIn'
import { openWindow, type Workbench } from './support/workbench'

let workbench: Workbench
let page: Page

const open = (entry: string) => page.getByRole('complementary').getByText(entry, { exact: true }).click()
/**
 * The locator is looked up anew at each use, so a poll reads whichever card is first at that
 * moment.
 */
const goods = () => page.getByRole('article').getByRole('button').first()
/** Searches leave the former goods in their place until they are answered. */
async function searched(act: Promise<unknown>) {
  // The act is already running when it is passed in, but nothing is awaited before this line, so
  // even a quick answer cannot slip by unheard.
  const answer = page.waitForResponse(/goods\/es/)
  await act
  await answer
}
/**
 * Pressing within the named group keeps an entry of the same name in another row from being hit.
 */
const filter = (row: string, entry: string) => searched(press(page.getByRole('group', { name: row }), entry))

beforeAll(async () => {
  ;({ workbench, page } = await openWindow())
  await signIn(page, '13800000001', '设计师')
})
// If opening failed there is no workbench, and the optional call keeps a second error from
// covering the first.
afterAll(() => workbench?.close())

test('a designer narrows the library down to a sofa and drags it into the project', async () => {
  await open('公共库')
  await filter('一级分类', '沙发座椅')
  await filter('二级分类', '沙发')
  await press(page, '展开')
  await filter('风格', '奶油风')
  await filter('颜色', '米色')
  // The answer being in does not mean that the cards are drawn, hence the poll.
  await expect.poll(() => goods().getAttribute('aria-label')).toMatch(/奶油风.*沙发/)

  const adding = page.waitForRequest(/addDesignMaterial/)
  const picture = page.getByRole('article').locator('img').first()
  await picture.dragTo(page.getByRole('complementary', { name: '当前项目' }))
  // The name is taken from the request itself, so the last step looks for exactly what was sent to
  // the project.
  const { dmName } = (await adding).postDataJSON() as { dmName: string }
  await page.getByText('素材加入项目成功').waitFor()

  await open('我的项目')
  await page.getByPlaceholder('搜索项目编号、项目名称').fill('LX-110001')
  await press(page, '搜索')
  await press(page, '查看云栖里A户型现代简约')
  await page.getByRole('tab', { name: '项目素材' }).click()
  await page.getByRole('tabpanel').getByText(dmName).waitFor()
})

test('whoever comes back from a detail goes on where they were, three pages down', async () => {
  await open('公共库')
  await press(page, '重置筛选')
  const box = page.locator('.goods-index .box')
  let arrived = false
  // Once true it stays true, whatever answers follow. The "&" after the 3 keeps pages such as 30
  // from counting as the third.
  page.on('response', (answer) => (arrived ||= answer.url().includes('pageNumber=3&')))
  // The end moves down with every page that is drawn.
  const scroll = () => box.evaluate((list) => list.scrollTo(0, list.scrollHeight)).then(() => arrived)
  await expect.poll(scroll).toBe(true)
  // Opens the first card that begins in sight: those beyond come and go.
  const leave = () =>
    box.evaluate((list) => {
      const { top, bottom } = list.getBoundingClientRect()
      // A card whose top edge lies above the list does not count, even if its lower part shows.
      const isSeen = (card: Element) =>
        card.getBoundingClientRect().top >= top && card.getBoundingClientRect().top < bottom
      const button = [...list.querySelectorAll('article')].find(isSeen)?.querySelector('button')
      button?.click()
      // Without a card in sight this gives nothing, and waitUntil tries again. Otherwise place and
      // name come from the same run as the click.
      return button && { place: list.scrollTop, name: button.ariaLabel! }
    })
  const { place, name } = await vi.waitUntil(leave, { timeout: 60_000 })
  await page.waitForURL(/goodsDetail/)
  await page.goBack()
  await page.getByRole('button', { name }).waitFor()
  // Cards that were drawn late may have moved it by some pixels before the page was left.
  await expect.poll(() => box.evaluate((list) => list.scrollTop)).toBeCloseTo(place, -2)
})

test.each(['企业库', '品牌库', '优秀设计', '推荐素材', '广州设计周'])(
  'goods of %s lead back there',
  async (library) => {
    await open(library)
    const heading = page.getByRole('heading', { name: library, exact: true })
    await heading.waitFor()
    await goods().click()
    await page.waitForURL(/goodsDetail/)
    await press(page, '返回')
    await expect.poll(() => heading.count()).toBe(1)
  },
)

test('a search that failed can be tried again, and one that finds nothing says so', async () => {
  await open('公共库')
  const field = page.getByPlaceholder('输入绘境ID、关键词、图片进行搜索')
  await workbench.services.fail('esGoodsSearch')
  await field.fill('落地灯')
  await field.press('Enter')
  const retry = page.getByRole('button', { name: '重试' })
  await retry.waitFor()
  // The word is not typed again: the retry has to search for what the field already holds.
  await retry.click()
  await expect.poll(() => goods().getAttribute('aria-label')).toContain('落地灯')
  await field.fill('世上没有的东西')
  await field.press('Enter')
  await page.getByText('暂无更多').waitFor()
})

test('a brand introduces itself before its goods, if it has something to say', async () => {
  await page.getByRole('tab', { name: '品牌', exact: true }).click()
  await press(page, '木语')
  await page.getByRole('button', { name: '预览' }).first().click()
  await press(page.getByRole('dialog', { name: '文件预览' }), '关闭此对话框')
  await searched(page.getByRole('tab', { name: '单品' }).click())
  await expect.poll(() => goods().getAttribute('aria-label')).toContain('木语')
  await press(page, '返回')

  await press(page, '和橡')
  await expect.poll(() => goods().getAttribute('aria-label')).toContain('和橡')
  // A count does not wait, so it is read only after the goods of this brand have been drawn.
  expect(await page.getByRole('tab', { name: '品牌介绍' }).count()).toBe(0)
})

test('a window of its own leads back from a brand, and looks for goods like a picture that it is given there', async () => {
  const url = '/win_window/library'
  // Hides the helper of the same name above: this one asks the desktop for a window, with or
  // without parameters.
  const open = (params?: string) =>
    page.evaluate((request) => window.desktop.request('open-new-win', request), { url, params })
  await open()
  const child = await workbench.window(url)
  const brand = child.getByRole('button', { name: '木语', exact: true })
  const back = child.getByRole('button', { name: '返回', exact: true })
  await child.getByRole('tab', { name: '品牌', exact: true }).click()
  await brand.click()
  await back.click()
  // The brand is opened a second time so that the window stands on it when the picture comes.
  await brand.click()
  await back.waitFor()
  await open(JSON.stringify({ fileinfo: 'data:image/gif;base64,R0lGODlhAQABAAAAACw=', result: '' }))
  await expect.poll(() => child.getByRole('heading').allTextContents()).toContain('以图搜图')
})
