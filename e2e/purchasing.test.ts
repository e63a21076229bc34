/*
 * Plays a shop that buys for its projects: it asks for quotes on the platform and nearby, changes
 * quantities in the cart, exports the budget and adds goods from a detail page. All tests share
 * one window and one sign-in, and the cart test continues in the project opened at the start.
 * Replies are refused, dropped or held back to see what a user is told and whether anything is
 * sent twice. The exported workbook is read from disk and compared with the amounts on screen.
 */
import { readXlsx } from 'hucre/xlsx'
import { readFile } from 'node:fs/promises'
import { join } from 'node:path'
import type { Page } from 'playwright-core'
import { afterAll, beforeAll, expect, test } from 'vitest'
import { press } from './support/press'
import { told } from './support/prompts'
import { signIn } from './support/signIn'
import { onlyRowsWith } from './support/tables'
import { openWindow, type Workbench } from './support/workbench'

let workbench: Workbench
let page: Page

const tab = (name: string | RegExp) => page.getByRole('tab', { name }).click()
const row = (name: string) => page.getByRole('row').filter({ hasText: name }).first()
const tickAll = () => page.getByText('全选', { exact: true }).click()

async function find(words: string) {
  await page.getByPlaceholder('搜索产品名称').fill(words)
  // Pressed inside the panel, so that a search button elsewhere in the window is not meant.
  await press(page.getByRole('tabpanel'), '搜索')
  await onlyRowsWith(page, words)
  await row(words).waitFor()
}

beforeAll(async () => {
  ;({ workbench, page } = await openWindow())
  // The same number signs in as 设计师 in other tests. What this account may do here depends on the
  // role named last.
  await signIn(page, '13800000001', '小店管理员')
  await page.getByRole('complementary').getByText('参与项目', { exact: true }).click()
  await page.getByRole('button', { name: '查看云栖里A户型现代简约' }).click()
})
afterAll(() => workbench?.close())

test('a shop asks suppliers of the platform for materials, with an address made on the way', async () => {
  await tab('物料清单')
  await find('定制衣柜')
  // The wardrobe cannot be asked for on the platform, so the press must end in a message and not
  // in the drawer.
  await tickAll()
  await press(page, '平台询价')
  await told(page, '请选择平台询价类的产品')

  await find('单椅')
  // The room may be offered as a radio or as a button, and or() takes whichever is there.
  await page
    .getByRole('radio', { name: '客厅' })
    .or(page.getByRole('button', { name: '客厅' }))
    .click()
  // Ticking all before the filter has worked would also take chairs of other rooms.
  await onlyRowsWith(page, '客厅')
  await tickAll()
  await press(page, '平台询价')
  const drawer = page.getByRole('dialog', { name: '确认需求' })
  await drawer.getByRole('button', { name: '确认' }).click()
  await told(page, '请先添加收货地址')
  await press(page, '添加收货地址')
  // The project's own address stands there already.
  await expect.poll(() => page.getByPlaceholder('请输入联系电话').inputValue()).toBe('13800000001')
  await press(page, '确认修改')
  // The new address has to reach the open drawer before it is confirmed again, or the first
  // complaint would return.
  await drawer.getByText('收货地址：浙江省').waitFor()
  await drawer.getByRole('button', { name: '确认' }).click()
  await press(page, '确认并发布需求')
  await told(page, '发布需求成功')
  await row('单椅').getByText('询价中').waitFor()
})

test('goods of the cart cost what their quantity says, in the exported budget, too', async () => {
  await tab(/项目购物车/)
  const flower = row('花瓶')
  await flower.getByRole('spinbutton').fill('7')
  await flower.getByRole('spinbutton').press('Enter')
  await told(page, '修改成功')
  // Made anew, the window would only show the former number, and not why.
  await workbench.services.refuse('updateProductQuantity')
  // The 10 is typed but not confirmed. F5 must first end the entry and try to store it, and after
  // the refusal the field returns to the stored 7.
  await flower.getByRole('spinbutton').fill('10')
  await page.keyboard.press('F5')
  await told(page, '服务拒绝了这次操作')
  await expect.poll(() => flower.getByRole('spinbutton').inputValue()).toBe('7')
  // What is typed can be ended and stored when it was scrolled out of sight, and the keyboard goes on from there.
  await flower.getByRole('spinbutton').fill('8')
  await page.getByRole('table').evaluate(async (table) => {
    const box = table.querySelector('.box')!
    // The listener is set before scrolling starts. The table must be higher than its box, as
    // without movement scrollend never comes.
    const scrolled = new Promise((done) => box.addEventListener('scrollend', done))
    box.scrollTo(0, box.scrollHeight)
    await scrolled
  })
  const typed = page.waitForResponse(/updateProductQuantity.*quantity=8/)
  await page.keyboard.press('Enter')
  await typed
  // Tab leads from the field to the next control, and Enter there turns 8 into 9. This works only
  // if the focus was kept although the row is out of sight.
  const stored = page.waitForResponse(/updateProductQuantity.*quantity=9/)
  await page.keyboard.press('Tab')
  await page.keyboard.press('Enter')
  await stored

  const file = join(workbench.folder, 'budget.xlsx')
  await workbench.application.evaluate(({ dialog }, filePath) => {
    let asked = 0
    // Runs in the main process and replaces the system's dialog. asked++ yields 0 at the first
    // call, which counts as cancelled, and 1 at the second, which returns the path.
    dialog.showSaveDialog = () =>
      Promise.resolve(asked++ ? { canceled: false, filePath } : { canceled: true, filePath: '' })
  }, file)
  await press(page, '导出全部')
  await told(page, '已取消下载')
  await press(page, '导出全部')
  await told(page, '下载完成')
  // The part after the currency sign becomes the number: ¥630 gives 630.
  const subtotal = Number((await flower.getByText('小计金额').innerText()).split('¥')[1])
  const [sheet] = (await readXlsx(await readFile(file))).sheets
  // Leaves out the heading row and the row of the total. In those between, the last column is the
  // subtotal of the line.
  const lines = sheet!.rows.slice(1, -1)
  expect(lines.map((line) => line.at(-1))).toContain(subtotal)
  // Sums of decimals are not exact in floating point, so a difference below half a cent is
  // allowed.
  expect(sheet!.rows.at(-1)?.at(-1)).toBeCloseTo(
    lines.reduce((sum, line) => sum + Number(line.at(-1)), 0),
    2,
  )
})

test('a shop whose inquiry nearby got no answer finds its poster again', async () => {
  await page.getByRole('complementary').getByText('参与项目', { exact: true }).click()
  await press(page, '查看拾光里D户型侘寂')
  await tab('物料清单')
  await find('定制衣柜')
  await tickAll()
  await press(page, '本地询价')
  const drawer = page.getByRole('dialog', { name: '本地询价' })
  await drawer.getByText('收货地址：').waitFor()
  await drawer.getByText('请选择', { exact: true }).click()
  await page.getByRole('option', { name: '现代简约' }).click()
  await drawer.getByPlaceholder('请选择产品分类').click()
  await page.getByRole('menuitem', { name: '柜架' }).click()
  // The demand is stored and only its answer is lost. The row must therefore show the inquiry
  // after the drawer is cancelled, and a second press must bring up the poster and no empty form.
  await workbench.services.lose('pcLocalReleaseDemand')
  await press(drawer, '确认发布并生成链接')
  await told(page, '没有收到结果，可能已经完成，请查看后再操作')
  await press(drawer, '取消')
  await row('定制衣柜').getByText('询价中').waitFor()
  await tickAll()
  await press(page, '本地询价')
  await expect.poll(() => page.getByText('书瑶，邀请您提供产品报价').count()).toBe(1)
})

test('goods go into the project that was pressed, and into no other', async () => {
  // Changing the hash moves to the page of the goods without loading the window anew, so the
  // sign-in stays.
  await page.evaluate(() => void (location.hash = '/chat/goodDetail?id=50001'))
  await press(page, '添加商品到项目购物车')
  const drawer = page.getByRole('dialog', { name: '选择项目' })
  await press(drawer, '参与项目/交付项目')
  const sent: unknown[] = []
  page.on('request', (call) => call.url().includes('saveWholesaleProduct') && sent.push(call.postDataJSON()))
  // Held until free(), so the second click surely falls into the time when the first request is
  // still open.
  await workbench.services.hold('saveWholesaleProduct')
  await drawer.getByText('湖畔天序').click()
  // Nothing has happened for a while: they press again.
  await drawer.getByText('拾光里').click({ force: true })
  await workbench.services.free()
  await told(page, '添加成功')
  expect(sent).toHaveLength(1)
})
