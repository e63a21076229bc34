/*
 * Runs two workbenches side by side, one for the administrator of a small shop and one for a
 * consultant who works in it, and checks that each sees what the other's work leads to. The
 * administrator binds somebody to the home page and removes them again, the consultant browses the
 * goods, and both draft show flats. The tests share the two pages, and some start from the screen
 * the one before ended on.
 */
import type { Page } from 'playwright-core'
import { afterAll, beforeAll, expect, test } from 'vitest'
import { press } from './support/press'
import { agree, told } from './support/prompts'
import { signIn } from './support/signIn'
import { openWorkbench, type Workbench } from './support/workbench'

let workbench: Workbench
let second: Workbench
let administrator: Page
/** Works in the same shop, at a computer of their own. */
let colleague: Page

const tab = (page: Page, name: string) => page.getByRole('tab', { name, exact: true }).click()

beforeAll(async () => {
  workbench = await openWorkbench()
  // Opened beside the first, so that both work on the same shop; the first has to stand already.
  second = await openWorkbench({ beside: workbench })
  administrator = await workbench.mainWindow()
  colleague = await second.mainWindow()
  await Promise.all([signIn(administrator, '13800000001', '小店管理员'), signIn(colleague, '13800000021', '试装顾问')])
})
afterAll(async () => {
  // In reverse order of opening, as the second was opened beside the first.
  await second?.close()
  await workbench?.close()
})

test('whom the administrator binds to the home page and takes off it is what the staff see', async () => {
  await administrator.getByRole('complementary').getByText('小店主页管理', { exact: true }).click()
  await tab(administrator, '施工队')
  await administrator.getByText('说明：1、添加施工队，显示到小店主页-美好家-施工队模块').waitFor()
  // Used twice with the same person: the first choice binds them, the second is refused as already
  // there.
  const find = async () => {
    await press(administrator, '添加')
    await administrator.getByRole('dialog', { name: '添加' }).getByRole('combobox').fill('13800000007')
    await administrator.getByRole('option', { name: '内容运营' }).click()
  }
  await find()
  await told(administrator, '绑定成功')
  const card = (page: Page) => page.getByRole('button', { name: '内容运营' })
  await card(administrator).waitFor()

  await press(colleague, '小店主页')
  await tab(colleague, '施工队')
  await card(colleague).waitFor()

  // Nobody stands there twice, and the dialog stays for another choice.
  await find()
  await told(administrator, '该用户已在小店主页中')
  const dialog = administrator.getByRole('dialog', { name: '添加' })
  // From within its field, too.
  await dialog.getByRole('combobox').click()
  await administrator.keyboard.press('Escape')
  await dialog.waitFor({ state: 'detached' })

  await administrator.getByRole('article').filter({ hasText: '内容运营' }).getByText('移除').click()
  await agree(administrator)
  await told(administrator, '操作成功!')
  await card(administrator).waitFor({ state: 'detached' })
  // Going to another tab and back makes the colleague's list load again, which is how the removal
  // comes into view.
  await tab(colleague, '设计师')
  await tab(colleague, '施工队')
  await colleague.getByText('没有更多数据了').waitFor()
  await expect.poll(() => card(colleague).count()).toBe(0)
})

test('the goods of a shop stand as they were left, after another section and after a product', async () => {
  await tab(colleague, '小店商品')
  await press(colleague, '本月上架')
  const goods = colleague.locator('.shop-products .box')
  await goods.getByRole('article').first().waitFor()
  // Rounded, because `scrollTop` may be a fraction on scaled screens.
  const place = () => goods.evaluate((box) => Math.round(box.scrollTop))
  // The cards may still be growing.
  const scroll = () => goods.evaluate((box) => box.scrollTo(0, 900)).then(place)
  // Scrolls anew at each try. While the box is too short for it, the browser stops before 900, and
  // the place read back is smaller.
  await expect.poll(scroll).toBe(900)

  await press(colleague, '健康家')
  await press(colleague, '护眼的书桌角落（二）')
  await colleague.getByRole('dialog', { name: '详情' }).getByText('这几点最值得留意').waitFor()
  await colleague.keyboard.press('Escape')
  await press(colleague, '美好家')
  // Same place as before, although another section and a product's dialog were open in between.
  await expect.poll(place).toBe(900)

  await tab(colleague, '小店库')
  await colleague.getByText('云栖里', { exact: true }).waitFor()
  await tab(colleague, '小店商品')
  // A click would first scroll it into view.
  await goods.getByRole('article').last().getByRole('button').dispatchEvent('click')
  await press(colleague, '返回')
  await expect.poll(place).toBe(900)
  // The chosen filter has to survive along with the place, not just the list.
  await expect.poll(() => colleague.getByRole('button', { name: '本月上架' }).getAttribute('aria-pressed')).toBe('true')
})

/** Drafts a show flat for an estate of the shop, which leads to the drafts. */
async function draft(page: Page) {
  await tab(page, '小店库')
  await page.getByText('观澜府', { exact: true }).click()
  await page.getByText('快捷创建数字板房').first().click()
  await page.getByRole('textbox', { name: '风格' }).fill('现代')
  await press(page, '保存草稿')
  await page.getByRole('tab', { name: '草稿箱', selected: true }).waitFor()
}

test('a show flat that a consultant drafts for an estate of the shop is in sight afterwards', async () => {
  await draft(colleague)
  // Exactly one: the draft is there, and is not listed twice.
  await expect.poll(() => colleague.getByText('观澜府A户型').count()).toBe(1)
})

test('so is that of the administrator, whose show flats stand among those of all estates', async () => {
  await press(administrator, '小店主页')
  await draft(administrator)
  // The administrator's list spans all estates, and the draft stands there under a longer title
  // with building, area and direction.
  await expect.poll(() => administrator.getByText('观澜府A户型1、3栋90㎡南').count()).toBe(1)
})
