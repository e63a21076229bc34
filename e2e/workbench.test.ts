/*
 * Drives one application window through a user's whole course: first start, sign-in, pages and
 * tabs, links, another role, an expired sign-in and signing out. The tests share the window opened
 * in beforeAll, and each starts from the address, tabs and sign-in that the one before left, so
 * they only work together and in this order. Small helpers read the address and the tab names
 * afresh at each call, which lets expect.poll repeat them until the application has caught up.
 */
import type { Page } from 'playwright-core'
import { afterAll, beforeAll, expect, test } from 'vitest'
import { press } from './support/press'
import { readGreetings } from './support/prompts'
import { openWindow, type Workbench } from './support/workbench'

let workbench: Workbench
let page: Page

/**
 * Route and query live in the hash: a URL ending in #/chat/setting?id=1 gives /chat/setting?id=1.
 */
const address = () => new URL(page.url()).hash.slice(1)
/**
 * Setting the hash moves the application without reloading it, so its tabs and other state in
 * memory survive.
 */
const enter = (path: string) => page.evaluate((hash) => void (location.hash = hash), path)
const openPages = () => page.getByRole('tablist', { name: '打开的页面' })
/**
 * Takes what is there at the moment, without waiting, and gives an empty list when there are no
 * tabs. Callers poll it while tabs may still change.
 */
const tabs = () => openPages().getByRole('tab').allTextContents()
const menu = () => page.getByRole('complementary')

/**
 * Returns once the button is pressed, whatever the outcome. The caller waits for the alert, the
 * roles or the next button.
 */
async function signIn(password: string) {
  await page.getByPlaceholder('输入您的账号').fill('13800000001')
  await page.getByPlaceholder('输入您的密码').fill(password)
  await press(page, '登录')
}

beforeAll(async () => {
  ;({ workbench, page } = await openWindow())
  // Unread notices show themselves whenever work begins.
  await page.addLocatorHandler(page.getByRole('button', { name: '关闭通知' }), (close) => close.dispatchEvent('click'))
})
// When opening the window fails, there is no workbench, and this hook still runs.
afterAll(() => workbench?.close())

test('the first start greets with the release notes, and asks to sign in', async () => {
  await page.getByText('更新公告').waitFor()
  await page.getByText('您还没有登录，请先登录').waitFor()
  await readGreetings(page)
  await expect.poll(address).toBe('/login')
})

test('a wrong password is refused, the right one leads to the roles and their work menu', async () => {
  await signIn('wrong')
  await page.getByRole('alert').waitFor()
  expect(address()).toBe('/login')

  await signIn('lanxu123')
  await page.getByText('设计师').click()
  await press(page, '本地登录')
  await expect.poll(address).toBe('/home/home')
  // This computer's graphics are too weak for projects, which is told once.
  await press(page, '我知道了')
  await press(page, '工作台')
  await menu().getByText('AI找货').waitFor()
})

test('a screen outside the menu is forbidden, an unknown address is not found', async () => {
  await enter('/chat/labelManage')
  await expect.poll(address).toBe('/401')
  await press(page, '返回上一页')
  await menu().getByText('AI找货').click()
  await expect.poll(address).toBe('/chat/aiFindGoods')
  await enter('/chat/nowhere')
  await expect.poll(address).toBe('/404')
  await press(page, '返回首页')
  await expect.poll(address).toBe('/home/home')
})

test('whoever thinks better of it while a page is on its way stays on the one that is shown', async () => {
  await press(page, '工作台')
  await menu().getByText('AI找货').click()
  await expect.poll(address).toBe('/chat/aiFindGoods')
  // The test holds back the script of the second page until arrive is called, so that the user can
  // turn away while it is loading.
  let arrive!: () => void
  const awaited = new Promise<void>((done) => (arrive = done))
  const part = /assets\/ServicesMarket.*js$/
  await page.route(part, (route) => awaited.then(() => route.continue()))
  // Waiting begins before the click, or a quick request could be missed.
  const asked = page.waitForRequest(part)
  await menu().getByText('服务市场').click()
  // This is still a promise. Awaiting it here would never end, as the route is held until arrive
  // is called.
  const arrived = (await asked).response()
  await menu().getByText('AI找货').click()
  arrive()
  await arrived
  // The address should not change, so there is nothing to poll for. The pause gives a late switch
  // to the arrived page time to show itself.
  await page.waitForTimeout(500)
  expect(address()).toBe('/chat/aiFindGoods')
})

test('eight tabs stay open in a small window, each leads back to its page, closing one shows its neighbour', async () => {
  const settings = [1, 2, 3, 4, 5, 6, 7].map((id) => `/chat/setting?id=${id}`)
  // Nine addresses are entered: index 0 expects one tab, index 7 expects eight, and index 8 still
  // eight. The first count also shows that the pages of the earlier tests left no tabs.
  for (const [index, path] of [...settings, '/chat/imageSearch', '/chat/keywordSearch?word=沙发'].entries()) {
    await enter(path)
    await expect.poll(tabs).toHaveLength(Math.min(index + 1, 8))
  }
  // The ninth page takes the place of 设置(7), not of the oldest tab.
  const names = ['设置(1)', '设置(2)', '设置(3)', '设置(4)', '设置(5)', '设置(6)', '以图搜图', '搜索页']
  await expect.poll(tabs).toEqual(names)

  await page.setViewportSize({ width: 910, height: 400 })
  await page.evaluate(() => scrollTo(0, 200))
  // On a Mac, the button that closes the window is the system's.
  const last = await page.locator('.top-menu button').last().boundingBox()
  // After scrolling down by 200, a bar that moved with the page would have a negative y. The next
  // line checks that the button's right edge is still inside the width of 910.
  expect(last!.y).toBeGreaterThanOrEqual(0)
  expect(last!.x + last!.width).toBeLessThanOrEqual(910)
  // The later tests go on in the same window, so it gets its room back.
  await page.setViewportSize({ width: 1366, height: 768 })

  await openPages().getByRole('tab', { name: '搜索页' }).press('Enter')
  // The page was entered with ?word=沙发, but its tab leads to the address without it.
  await expect.poll(address).toBe('/chat/keywordSearch')
  await page.getByLabel('关闭搜索页').click()
  await expect.poll(address).toBe('/chat/imageSearch')
  // The closed tab was the last of eight, so its left neighbour is shown and the other seven keep
  // their order.
  await expect.poll(tabs).toEqual(names.slice(0, -1))
  expect(await openPages().getByRole('tab', { selected: true }).textContent()).toBe('以图搜图')
  await press(page, '工作台')
})

test.each([
  ['公共库', '/chat/library', 'comes back as it was left', 'mark'],
  ['服务市场', '/chat/servicesMarket', 'is made anew', null],
])('the page "%s" at %s %s', async (entry, path, _, mark) => {
  // The mark is set on the page's own outermost element. It is still there when the element was
  // kept, and reads as null when the page was built again.
  const shown = page.locator('main > .page > *').first()
  const open = async (entry: string, path: string) => {
    await menu().getByText(entry, { exact: true }).click()
    await expect.poll(address).toBe(path)
  }
  await open(entry, path)
  await shown.evaluate((element) => element.setAttribute('data-mark', 'mark'))
  await open('AI找货', '/chat/aiFindGoods')
  await open(entry, path)
  expect(await shown.getAttribute('data-mark')).toBe(mark)
})

test('goods lead back to the search that found them, whichever page was looked at since', async () => {
  await enter('/chat/keywordSearch')
  await page.getByPlaceholder('输入关键词、图片、素材ID').fill('沙发')
  await press(page, '搜索')
  await page
    .getByRole('button', { name: /^查看.*沙发/ })
    .first()
    .click()
  await expect.poll(address).toMatch(/^\/chat\/goodsDetail/)
  const goods = openPages().getByRole('tab', { selected: true })
  await expect.poll(() => goods.textContent()).toMatch(/沙发/)
  // The locator means whichever tab is selected at the time, so the name is kept before another
  // page takes the selection.
  const name = (await goods.textContent())!

  // A note is opened in between, so a plain step back in the history would lead there and not to
  // the search.
  await enter('/home/home')
  await page.getByRole('main').getByRole('article').first().getByRole('button').first().click()
  await expect.poll(address).toMatch(/^\/chat\/noteDetail/)
  await openPages().getByRole('tab', { name }).click()
  await press(page, '返回')
  await expect.poll(address).toBe('/chat/keywordSearch')
})

test('a reload keeps the user where they are', async () => {
  await enter('/chat/message')
  await page.reload()
  await menu().getByText('AI找货').waitFor()
  expect(address()).toBe('/chat/message')
})

test('a link of the companion client leads to its screen and makes its project the current one', async () => {
  // Listening starts before the link is handed over, since the request may follow at once.
  const saved = page.waitForRequest(/saveSelectProject/)
  expect(await workbench.startAgain('lxu://open?path=/chat/goodsDetail&skuId=5&dpro_id=1000001')).toBe(0)
  await expect.poll(address).toMatch(/^\/chat\/goodsDetail\?.*skuId=5/)
  // The dpro_id of the link arrives as projectId. The whole query is compared, so another
  // parameter or order would fail.
  expect(new URL((await saved).url()).search).toBe('?projectId=1000001&type=3')
})

test('another role brings its own menu, none of the former tabs, and closes the windows of the former one', async () => {
  const opened = workbench.application.waitForEvent('window')
  await page.evaluate(() => window.desktop.request('open-new-win', { url: '/win_window/library' }))
  const child = await opened
  // Windows load their page once more, past the cache.
  await child.waitForFunction(
    () => (performance.getEntriesByType('navigation') as PerformanceNavigationTiming[])[0]?.type === 'reload',
  )
  await child.getByText('公共库未购买过的素材需要收费').waitFor()
  await child.evaluate(() => void (location.hash = '/chat/setting?path=commonReply'))
  await press(child, '添加常用语')
  // Text left unsaved in the other window is what makes the change of role ask before closing it.
  await child.getByRole('dialog').getByRole('textbox').fill('稍后回复您')
  // Gives the main window a tab, so that the empty list after the change proves something.
  await enter('/chat/setting')
  await openPages().getByRole('tab').waitFor()
  await press(page, '切换角色')
  await page.getByRole('dialog').getByText('玩家').click()
  await press(page, '确认')
  const question = page.getByRole('dialog', { name: '提示' }).filter({ hasText: '确认放弃其他窗口中填写的内容吗?' })
  await press(question, '确认')
  await expect.poll(address).toBe('/home/home')
  await press(page, '工作台')
  await menu().getByText('服务市场').waitFor()
  // count does not wait. The line before has seen the new menu, so a zero here is not just a menu
  // that is still loading.
  expect(await menu().getByText('AI找货').count()).toBe(0)
  expect(await tabs()).toEqual([])
  await expect.poll(() => child.isClosed()).toBe(true)
})

test('an expired sign-in is told once, and another sign-in goes on', async () => {
  await page.evaluate(() => localStorage.setItem('AuthoriZation', 'expired'))
  await page.reload()
  await page.getByText('登录过期，请重新登录').waitFor()
  await press(page, '确定')
  await expect.poll(address).toBe('/login')
  await page.getByText('登录过期，请重新登录').waitFor({ state: 'detached' })

  await signIn('lanxu123')
  await press(page, '本地登录')
  await expect.poll(address).toBe('/home/home')
})

test('what was being written when a sign-in expires is there for who signs in again', async () => {
  await page.getByTitle('个人中心').click()
  await page.getByLabel('昵称').fill('写到一半')
  // There is no reload here: the form stays open, and the expiry comes to light only on saving.
  await page.evaluate(() => localStorage.setItem('AuthoriZation', 'expired'))
  await press(page, '保存')
  await press(page, '确定')
  // Signing in happens in a dialog over the page, which is why the half-written form can survive.
  // Only the password is filled in.
  const over = page.getByRole('dialog')
  await over.getByPlaceholder('输入您的密码').fill('lanxu123')
  // A network that comes back meanwhile brings nobody their messages.
  const lines: string[] = []
  page.on('websocket', (line) => lines.push(line.url()))
  await page.evaluate(() => window.dispatchEvent(new Event('online')))
  await press(over, '登录')
  // The password has been accepted by now but the sign-in is not finished, and even so no
  // connection may have been opened.
  await over.getByRole('button', { name: '本地登录' }).waitFor()
  expect(lines).toEqual([])
  await press(over, '本地登录')
  await over.waitFor({ state: 'detached' })
  // Finishing the sign-in opens exactly one connection; the earlier online event must not have
  // left a second one waiting.
  await expect.poll(() => lines).toHaveLength(1)
  expect(await page.getByLabel('昵称').inputValue()).toBe('写到一半')
  await press(page, '保存')
  await page.getByTitle('个人中心').getByText('写到一半 /').waitFor()
})

test('signing out leaves the saved form and nothing of the user', async () => {
  await press(page, '退出登录')
  await press(page, '确定')
  await expect.poll(address).toBe('/login')
  // The account is the one that signIn typed; the form fills it in again by itself.
  await expect.poll(() => page.getByPlaceholder('输入您的账号').inputValue()).toBe('13800000001')
  await enter('/chat/message')
  await page.getByText('您还没有登录，请先登录').waitFor()
})
