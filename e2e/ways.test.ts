/*
 * Walks through the application's pages by address, tab, menu and the browser's history, and
 * checks that address, selected tab and content agree. One window serves all tests, and its page
 * stays where the last test left it, so each test first enters the address it needs. `enter` and
 * `address` are the two ends of this: one sets the part of the location behind "#", the other
 * reads it back.
 */
import type { Page } from 'playwright-core'
import { afterAll, beforeAll, expect, test } from 'vitest'
import { press } from './support/press'
import { signIn } from './support/signIn'
import { openWindow, type Workbench } from './support/workbench'

let workbench: Workbench
let page: Page

/**
 * "#/chat/library" gives "/chat/library", the form that `enter` takes.
 */
const address = () => new URL(page.url()).hash.slice(1)
/**
 * Changing the hash adds a step to the history without loading the page anew, which is what the
 * tests go back through.
 */
const enter = (path: string) => page.evaluate((hash) => void (location.hash = hash), path)
const tab = (options: { name?: string; selected?: boolean }) =>
  page.getByRole('tablist', { name: '打开的页面' }).getByRole('tab', options)
/** Scrolls all that the user can scroll in the page, and gives how far it was. */
const scrollDown = () =>
  page.locator('main .page *').evaluateAll((all) => {
    // Small boxes are left out, as are those that scroll by other means than `overflow-y: auto`.
    const boxes = all.filter((box) => box.clientHeight > 100 && getComputedStyle(box).overflowY === 'auto')
    // All places are read before any is changed, since the result tells how the page was found.
    const before = boxes.map((box) => box.scrollTop)
    for (const box of boxes) box.scrollTop = 300
    // The 0 in front answers for a page without such a box, where `Math.max` would give -Infinity.
    return Math.max(0, ...before)
  })

beforeAll(async () => {
  ;({ workbench, page } = await openWindow())
  await signIn(page, '13800000001', '设计师')
  // Unread notices show themselves after a reload.
  await page.addLocatorHandler(page.getByRole('button', { name: '关闭通知' }), (close) => close.dispatchEvent('click'))
})
afterAll(() => workbench?.close())

test.each([
  ['noteDetail?id=', ['1', '木语品牌介绍'], ['2', '拾木品牌介绍']],
  ['followDetail?id=', ['4001', '书瑶'], ['4008', '明远']],
  ['houseDetail?id=', ['1', '云栖里'], ['2', '观澜府']],
  ['tempRoomDetail?detailIndex=1&id=', ['1000001', 'YB-1000001'], ['1000002', 'YB-1000002']],
  ['goodDetail?id=', ['50001', '亚麻布双人位沙发'], ['50002', '岩板角几']],
  ['servicesMarketDetail?id=', ['10', '全屋效果图三日达'], ['11', '上门量房与平面优化']],
  ['goodsDetail?', ['skuId=30015&goodsId=70015', '皮革床头柜'], ['skuId=30022&goodsId=70022', '烤漆抽屉柜']],
  ['library?', ['skuId=30029&goodsId=70029', '轨道灯'], ['skuId=30036&goodsId=70036', '抽象画']],
  ['masterCollection?', ['skuId=30089&goodsId=70089', '两居方案'], ['skuId=30090&goodsId=70090', '四居方案']],
])(
  'what "%s" shows is there again from its top by its tab, by going back and after a reload',
  async (path, one, other) => {
    // The order goes from outside to inside: the address, then the selected tab, then the content.
    // Each step waits, so a page still changing is not taken for the old one.
    const shows = async ([item = '', name = '']: string[]) => {
      await expect.poll(address).toBe(`/chat/${path}${item}`)
      await tab({ selected: true }).filter({ hasText: name }).waitFor()
      await page.locator('main .page').getByText(name).first().waitFor()
    }
    for (const item of [one, other]) {
      await enter(`/chat/${path}${item[0]}`)
      await shows(item)
    }
    // Another page comes in front first, so that the click on the first tab really has to bring
    // something back.
    await enter('/chat/projectPlaza')
    for (const item of [one, other]) {
      await tab({}).filter({ hasText: item[1] }).click()
      await shows(item)
      // The call also leaves the page scrolled down. When the second record is shown next, its 0
      // proves that it didn't take over the place of the first.
      expect(await scrollDown()).toBe(0)
    }
    // The second record was shown last, so one step back must lead to the first.
    await page.goBack()
    await shows(one)
    await page.reload()
    await shows(one)
  },
)

test('going back from one show flat to another asks about what was typed, and takes open questions along', async () => {
  const flat = (id: number) => `/chat/tempRoomDetail?id=${id}&detailIndex=1`
  const name = page.getByLabel('名称', { exact: true })
  const dialog = page.getByRole('dialog')
  await enter(flat(1_000_001))
  // A string given to `toMatch` needs to be just a part of the value.
  await expect.poll(() => name.inputValue()).toMatch('云栖里')
  await enter(flat(1_000_002))
  await expect.poll(() => name.inputValue()).toMatch('观澜府')
  await name.fill('写到一半')
  await page.goBack()
  await press(dialog, '取消')
  await dialog.waitFor({ state: 'detached' })
  // The browser has already gone back when the question comes, so a refusal must restore the
  // address as well as keep the text.
  await expect.poll(address).toBe(flat(1_000_002))
  expect(await name.inputValue()).toBe('写到一半')

  await page.goBack()
  await press(dialog, '确认')
  await expect.poll(() => name.inputValue()).toMatch('云栖里')
  await page.goForward()
  await expect.poll(() => name.inputValue()).toMatch('观澜府')
  await press(page, '删除')
  await dialog.waitFor()
  // Going back closes the open question about deleting without answering it; left open, it would
  // stand over the other flat.
  await page.goBack()
  await dialog.waitFor({ state: 'detached' })
  await expect.poll(() => name.inputValue()).toMatch('云栖里')
})

test('the menu leads to the list, whatever was opened there, and going back to what was opened', async () => {
  const choose = (entry: string) => page.getByRole('complementary').getByText(entry, { exact: true }).click()
  await enter('/home/home')
  await page
    .locator('section', { has: page.getByLabel('更多精选品牌') })
    .getByRole('button')
    .nth(1)
    .click()
  // This button shows that something is opened, and the search field that the list is shown. The
  // steps below tell the two apart by them.
  const back = page.getByRole('button', { name: '返回', exact: true })
  const search = page.getByPlaceholder('请输入关键词')
  await back.waitFor()
  await choose('精选品牌')
  await search.waitFor()
  await page.goBack()
  await back.waitFor()
  await back.click()
  await search.waitFor()

  await enter('/chat/library?skuId=30029&goodsId=70029')
  await back.waitFor()
  await choose('公共库')
  // The menu's entry drops the query, and with it the opened item, although the path is the same.
  await expect.poll(address).toBe('/chat/library')
  await back.waitFor({ state: 'detached' })
})

test('a page whose record is gone leads back', async () => {
  // Entered first so that there is a page to lead back to.
  await enter('/chat/library')
  await enter('/chat/houseDetail?id=404')
  await page.getByRole('button', { name: '重试' }).waitFor()
  await page.getByRole('button', { name: '返回', exact: true }).click()
  await expect.poll(address).toBe('/chat/library')
})

test('a search offers others in its place, and has its word after a reload', async () => {
  await enter('/chat/keywordSearch')
  const word = page.getByPlaceholder('输入关键词、图片、素材ID')
  const found = page.getByRole('button', { name: /^查看.*沙发/ }).first()
  await word.fill('沙发')
  await word.press('Enter')
  await found.waitFor()
  // The field still has the focus.
  await word.click()
  // No new focus event comes from that click, so the history has to open by the click itself.
  await page.getByText('历史记录', { exact: true }).waitFor()
  await page.reload()
  await expect.poll(() => word.inputValue()).toBe('沙发')
  await found.waitFor()
})
