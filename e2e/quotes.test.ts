/*
 * Lets two users work on the same quotes from two applications at once and checks that neither
 * overwrites the other. The second workbench is opened beside the first and is subject to its
 * services, so a reply dropped through the first is missing in the second. Both windows stay
 * signed in across the tests and keep dialogs open from one to the next, which makes the order
 * binding. Most checks come down to one question: does saving an older form leave alone what
 * somebody else has changed meanwhile?
 */
import type { Page } from 'playwright-core'
import { afterAll, beforeAll, expect, test } from 'vitest'
import { press } from './support/press'
import { agree, told } from './support/prompts'
import { signIn } from './support/signIn'
import { openWorkbench, type Workbench } from './support/workbench'

let first: Workbench
let second: Workbench
let partner: Page
let shop: Page

const menu = (page: Page, name: string) => page.getByRole('complementary').getByText(name, { exact: true }).click()
const editor = (page: Page) => page.getByRole('dialog', { name: '编辑报价' })
/**
 * exact matters here, since 零售价 is also a part of 建议零售价.
 */
const field = (page: Page, name: string) => editor(page).getByRole('textbox', { name, exact: true })

beforeAll(async () => {
  // The second needs the first and is opened after it, while the sign-ins touch separate windows
  // and can run side by side.
  first = await openWorkbench()
  second = await openWorkbench({ beside: first })
  partner = await first.mainWindow()
  shop = await second.mainWindow()
  await Promise.all([signIn(partner, '13800000014', '试装顾问'), signIn(shop, '13800000001', '小店管理员')])
})
afterAll(async () => {
  // Closed in the reverse order of opening. The question marks cover a start that failed before
  // both were there.
  await second?.close()
  await first?.close()
})

test('what a partner store delivers lies in the cart, and both may correct it at once', async () => {
  await menu(partner, '我的需求')
  await press(partner, '查看需求')
  const chair = partner.getByRole('row').filter({ hasText: '山岚单椅' })
  await chair.getByRole('button', { name: '查看当前物料的报价记录 >' }).click()
  const records = partner.getByRole('dialog', { name: '报价记录' })
  const waiting = records.getByRole('row').filter({ hasText: '未交付' })
  // The name is read before the delivery. Afterwards the row no longer says 未交付, and a locator
  // that is looked up anew would not find it.
  const supplier = await waiting.getByText('有限公司').innerText()
  await press(partner, '交付')
  await agree(partner)
  await told(partner, '交付成功')
  const quote = records.getByRole('row').filter({ hasText: supplier })
  await quote.getByRole('button', { name: '编辑报价' }).click()
  // Typed but not saved: this form stays open, with the old freight in it, while the shop stores
  // its own change.
  await field(partner, '建议零售价').fill('999.5')

  await menu(shop, '参与项目')
  await press(shop, '查看云栖里A户型现代简约')
  await shop.getByRole('tab', { name: /项目购物车/ }).click()
  const goods = shop.getByRole('row').filter({ hasText: supplier }).filter({ hasText: '山岚单椅' })
  await goods.getByRole('button', { name: '编辑' }).click()
  await field(shop, '运费').fill('77')
  // A point is saved at once, and what was typed stays.
  await editor(shop).getByRole('button', { name: '修改' }).last().click()
  await shop.getByRole('spinbutton', { name: '小店加点' }).fill('25')
  await press(shop, '确 认')
  await told(shop, '修改成功')
  await expect.poll(() => editor(shop).getByText('25%').count()).toBe(1)
  // The freight was typed before the point was stored, so the 77 must have outlived the refresh of
  // the dialog.
  await editor(shop).getByRole('button', { name: '保存' }).click()
  await told(shop, '编辑成功')
  await goods.getByText('77', { exact: true }).waitFor()

  await editor(partner).getByRole('button', { name: '保存' }).click()
  await told(partner, '编辑成功')
  await quote.getByText('¥999.5').waitFor()
  await quote.getByRole('button', { name: '编辑报价' }).click()
  // The partner's form was loaded before the 77 existed and was saved after it. Both values
  // survive only if saving leaves fields alone that were not changed there.
  await expect.poll(() => field(partner, '运费').inputValue()).toBe('77.00')
})

test("a project pays for wholesale goods what follows from the shop's points, also when the answer is lost", async () => {
  await shop.getByPlaceholder('搜索购物车内的商品').fill('盆栽发财树')
  await shop.keyboard.press('Enter')
  // The filter on ¥87 is applied at each use, so the row must still show that price beside the new
  // one at the end.
  const goods = shop.getByRole('row').filter({ hasText: '好物批发商品' }).filter({ hasText: '¥87' })
  await goods.getByRole('button', { name: '编辑' }).click()
  await editor(shop).getByRole('button', { name: '修改' }).last().click()
  await shop.getByRole('spinbutton', { name: '小店加点' }).fill('50')
  // Set on the first workbench although the shop's window belongs to the second.
  await first.services.lose('updateWholesaleProduct')
  await press(shop, '确 认')
  await told(shop, '没有收到结果')
  await press(shop, '取 消')
  // 87 / (1 - 0.50) = 174, so the point is a share of the selling price. Adding 50% on top would
  // give 130.50. The change was stored without an answer, so the editor has to fetch the price
  // itself.
  await editor(shop).getByText('¥174', { exact: true }).waitFor()
  await editor(shop).getByRole('button', { name: '取消' }).click()
  await expect.poll(() => goods.getByText('¥174', { exact: true }).count()).toBe(1)
})

test('a provider quotes for a service above its least discount, without the picture that failed', async () => {
  await signIn(partner, '13800000012', '小店伙伴')
  await menu(partner, '本地需求')
  await partner.getByRole('button', { name: '查看需求' }).first().click()
  await press(partner, '提交报价')
  const offer = partner.getByRole('dialog', { name: '报价', exact: true })
  await offer.getByRole('textbox', { name: '报价有效期' }).fill('15')
  await offer.getByRole('textbox', { name: '零售价' }).fill('2100')
  await offer.getByRole('button', { name: '确认' }).click()
  // 7折 means 70% of a price and 8折 means 80%. At 2100 the offer lies below the limit, at 2988 it
  // is accepted.
  await told(partner, 'B端折扣不能低于7折扣，C端折扣不能低于8折')
  await offer.getByRole('textbox', { name: '零售价' }).fill('2988')

  // With times: 1 the route serves a single request, so the second picture goes through.
  await partner.route(/upload\/image/, (route) => route.abort(), { times: 1 })
  const picture = (name: string) => ({ name, mimeType: 'image/png', buffer: Buffer.from('89504e470d0a1a0a', 'hex') })
  const attachments = offer.locator('input[type=file]').last()
  await attachments.setInputFiles(picture('明细一.png'))
  await told(partner, '文件 明细一.png 上传失败')
  await attachments.setInputFiles(picture('明细二.png'))
  // Confirming earlier could send the quote before its picture is stored.
  await offer.getByRole('img', { name: '已上传' }).waitFor()
  await offer.getByRole('button', { name: '确认' }).click()
  await told(partner, '提交成功')

  const quote = partner.getByRole('row').filter({ hasText: '¥2988' })
  await quote.getByRole('button', { name: '编辑报价' }).click()
  // One picture, the second: the failed one must not have been saved with the quote. The dialog is
  // left open here, and the next test closes it.
  await expect.poll(() => offer.getByRole('img', { name: '已上传' }).count()).toBe(1)
})

test('the price that a shop has corrected stays when the provider changes something else', async () => {
  const offer = partner.getByRole('dialog', { name: '报价', exact: true })
  await menu(shop, '绘境服务')
  await shop.getByRole('row').filter({ hasText: '¥2988' }).getByRole('button', { name: '编辑' }).click()
  await field(shop, '零售价').fill('3100.5')
  await editor(shop).getByRole('button', { name: '保存' }).click()
  await told(shop, '编辑成功')

  await press(offer, '取消')
  // Loads the quote again, so that the provider's form starts from the corrected 3100.5. Only the
  // remark is changed, yet the whole form is confirmed.
  await partner.reload()
  await press(partner, '编辑报价')
  await offer.getByRole('textbox', { name: '备注' }).fill('含一次修改')
  await press(offer, '确认')
  await told(partner, '提交成功')
  // Without a reload the shop could still be showing the price from its own editing.
  await shop.reload()
  await expect.poll(() => shop.getByRole('row').filter({ hasText: '¥3100.5' }).count()).toBe(1)
})
