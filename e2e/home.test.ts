import type { Page } from 'playwright-core'
import { afterAll, beforeAll, expect, test } from 'vitest'
import { ask, signedIn } from '../standin/services/testClient'
import { signIn } from './support/signIn'
import { openWorkbench, type Workbench } from './support/workbench'

let workbench: Workbench
let page: Page

beforeAll(async () => {
  workbench = await openWorkbench()
  page = await workbench.mainWindow()
  page.setDefaultTimeout(15_000)
  await signIn(page, '13800000001', '设计师')
  await page.getByTitle('首页').click()
})
afterAll(() => workbench?.close())

test('the home page leads on to the projects, and opens where it was left', async () => {
  await page.getByRole('button', { name: '打开项目' }).first().waitFor()
  await page.getByRole('button', { name: /^我的项目\(\d+\)$/ }).click()
  await page.getByRole('button', { name: '创建项目' }).waitFor()
  await page.getByTitle('首页').click()

  const home = page.locator('.chat-home')
  // It can be scrolled once it has its content.
  const kept = () =>
    home.evaluate((element) => {
      element.scrollTo(0, 60)
      return localStorage.getItem('chat_home_scroll_position')
    })
  await expect.poll(kept).toBe('60')
  await page.getByRole('button', { name: '工作台' }).click()
  await home.waitFor({ state: 'detached' })
  await page.getByTitle('首页').click()
  await expect.poll(() => home.evaluate((element) => Math.round(element.scrollTop))).toBe(60)
})

test('a message in a group sounds', async () => {
  const sound = page.locator('audio')
  await sound.evaluate((element) => element.addEventListener('playing', () => element.setAttribute('title', 'heard')))
  const user = await page.evaluate(() => Number(localStorage.getItem('lxuUid')))
  const client = await signedIn(workbench.services, '13800000002')
  const group = { name: '新家', memberLxuUids: [user] }
  // The first ones may come before the page is connected.
  const writeAndListen = async () => {
    await ask(`${workbench.services}/group/create`, 'POST', client.cookie, group)
    return sound.getAttribute('title')
  }
  await expect.poll(writeAndListen, { timeout: 15_000, interval: 300 }).toBe('heard')
})
