/*
 * Follows demands for materials and services from the side of those who answer them: a partner
 * store that edits and ends an enquiry, and providers who read what is wanted. The tests share one
 * window and sign in with another account when the point of view changes. Rows, menu entries and
 * form fields are found by their visible text through three small helpers, which look at the
 * current page on each call.
 */
import type { Page } from 'playwright-core'
import { afterAll, beforeAll, expect, test } from 'vitest'
import { press } from './support/press'
import { agree, told } from './support/prompts'
import { signIn } from './support/signIn'
import { openWindow, type Workbench } from './support/workbench'

let workbench: Workbench
let page: Page

/**
 * Matches a part of the row's text and takes the first hit, so the name has to be telling enough
 * for the list on show.
 */
const row = (name: string) => page.getByRole('row').filter({ hasText: name }).first()
const menu = (name: string) => page.getByRole('complementary').getByText(name, { exact: true }).click()
/**
 * Limited to the editing dialog, because the table behind it may carry the same labels.
 */
const field = (label: string) => page.getByRole('dialog', { name: '编辑' }).getByLabel(label)

beforeAll(async () => {
  ;({ workbench, page } = await openWindow())
})
afterAll(() => workbench?.close())

test('a partner store corrects what was asked for, and ends the enquiry', async () => {
  await signIn(page, '13800000014', '试装顾问')
  await menu('我的需求')
  // The number of the enquiry is read from the row, so that the same one can be found again after
  // it has moved to another tab.
  const entry = await row('询价数量').innerText()
  const code = /XQ\d+/.exec(entry)![0]
  await press(row(code), '查看需求')
  await page.getByText(`子需求编号：${code}`).waitFor()

  const chair = row('单椅')
  await press(chair, '编辑物料')
  await field('需求说明').fill('坐高 45 厘米')
  await field('意向价格').fill('188.5')
  await field('采购数量').fill('3')
  // The subtotal follows while typing, before anything is saved: 188.5 × 3 = 565.50.
  await page.getByText('小计金额：565.50元').waitFor()
  await press(page.getByRole('dialog', { name: '编辑' }), '确认')
  await told(page, '编辑成功')
  // The saved values must stand in the row in the order price, quantity with its unit,
  // description, with white space between the cells.
  await expect.poll(() => chair.innerText()).toMatch(/188\.5\s+3把\s+坐高 45 厘米/)

  await press(page, '询价结束')
  await agree(page)
  await told(page, '询价已结束')
  await page.getByText('暂无需求').waitFor()
  await page.getByRole('tab', { name: '询价结束' }).click()
  await press(row(code), '查看需求')
  await page.getByText(`子需求编号：${code}`).waitFor()
  // Counting doesn't wait, so it comes after the details have appeared; before that, zero would
  // prove nothing.
  expect(await page.getByRole('button', { name: '询价结束' }).count()).toBe(0)

  // Notices show their own demands, whatever page lies behind them.
  const drawer = page.getByRole('dialog', { name: '需求详情' })
  const shown = []
  const notices = page.getByRole('article').filter({ hasText: '收到新需求' })
  // Opening a notice takes it off the list of new ones: two are there in the first round and one
  // in the second, so the first entry is another one each time.
  for (const unread of [2, 1]) {
    await press(page, '通知')
    await expect.poll(() => notices.count()).toBe(unread)
    await notices.first().getByText('详情>').click()
    shown.push(await drawer.getByText('子需求编号：').innerText())
    await press(drawer, '关闭此对话框')
    // The next round must not read the number from a drawer that is still closing.
    await drawer.waitFor({ state: 'hidden' })
  }
  // Two different numbers show that the drawer didn't keep the first demand.
  expect(new Set(shown).size).toBe(2)
})

test('a service provider sees what a service shall be, others what materials are needed', async () => {
  await signIn(page, '13800000012', '小店伙伴')
  await menu('本地需求')
  await row('直接报价').waitFor()
  const gone = { json: { code: 198, message: '该需求已撤销' } }
  // Only the first request for details is answered this way; later ones reach the services again.
  await page.route(/demand\/rel\/getDetail/, (route) => route.fulfill(gone), { times: 1 })
  await press(row('直接报价').first(), '直接报价')
  await told(page, gone.json.message)
  // A demand that was withdrawn leaves its message and no half-filled details.
  expect(await page.getByText('需求图片').count()).toBe(0)
  await press(row('绘境服务'), '查看需求')
  await page.getByText('需求类型：服务询价').waitFor()

  await signIn(page, '13800000005', '小店伙伴')
  await menu('本地需求')
  await press(row('云栖里'), '查看需求')
  await page.getByText('需求类型：本地询价').waitFor()
  await page.getByText('浙江省杭州市萧山区').waitFor()
  // Row 0 holds the headings, so this is the first quoted entry.
  await press(page.getByRole('row').nth(1), '查看 >')
  await page.getByRole('dialog', { name: '报价记录' }).getByText('零售价', { exact: true }).waitFor()
})
