/*
 * Takes one sourcing request from a customer's wish to the notes on its delivery, across two
 * workbenches that share one set of local services. The customer acts over plain HTTP, the shop
 * works in one window, and two factory accounts quote one after the other in the second. Both
 * windows are signed in before the single test, whose steps build on each other and cannot be
 * reordered. Both sides find the request by its text, `wish`.
 */
import type { Page } from 'playwright-core'
import { afterAll, beforeAll, expect, test } from 'vitest'
import { press } from './support/press'
import { told } from './support/prompts'
import { signIn } from './support/signIn'
import { openWorkbench, type Workbench } from './support/workbench'

let first: Workbench
let second: Workbench
let shop: Page
let factory: Page

const menu = (page: Page, name: string) => page.getByRole('complementary').getByText(name, { exact: true }).click()
const tab = (page: Page, name: string) => page.getByRole('tab', { name }).click()
const picture = { name: 'lamp.png', mimeType: 'image/png', buffer: Buffer.from('x') }
const film = { name: 'way.mp4', mimeType: 'video/mp4', buffer: Buffer.from('x') }
const wish = '露台要两盏云石吊灯，和图片相近'
const wanted = (page: Page) => page.getByRole('row').filter({ hasText: wish })

/** The customer has no workbench, only the page of the shop. */
async function customer(fields: Record<string, string | Blob>) {
  const body = new FormData()
  for (const [name, value] of Object.entries(fields)) body.set(name, value)
  return (await fetch(`${first.services.origin}/mobile/find/3`, { method: 'POST', body })).text()
}

// The second workbench borrows the services of the first, so it can open only afterwards. The
// sign-ins touch separate windows and can run side by side.
beforeAll(async () => {
  first = await openWorkbench()
  second = await openWorkbench({ beside: first })
  shop = await first.mainWindow()
  factory = await second.mainWindow()
  await Promise.all([signIn(shop, '13800000001', '小店管理员'), signIn(factory, '13800000004', '品牌商管理员')])
})
// The first workbench owns the services, so it closes last. The `?.` covers a setup that failed
// before both were open.
afterAll(async () => {
  await second?.close()
  await first?.close()
})

test('goods are found for a customer, from their picture to the last note on the way', async () => {
  const file = new File([picture.buffer], picture.name, { type: picture.mimeType })
  await customer({ description: wish, quantity: '2', price: '1000', picture: file })

  await menu(shop, 'AI找货')
  await wanted(shop).getByRole('button', { name: '找厂询价' }).click()
  const factories = shop.getByRole('dialog', { name: '找厂询价' })
  const mayHaveIt = factories.getByRole('row').filter({ hasText: '推荐' })
  const others = factories.getByRole('row').filter({ hasText: '清沐卫浴' })
  await expect.poll(() => mayHaveIt.filter({ hasText: '木语家居' }).getByRole('checkbox').isChecked()).toBe(true)
  expect(await others.getByRole('checkbox').isChecked()).toBe(false)
  await press(factories, '确认询价')
  await told(shop, '家工厂发送询价')

  // One factory has the very thing.
  await menu(factory, '找货需求')
  await wanted(factory).getByRole('button', { name: 'AI智能报价' }).click()
  await press(factory, '采用报价')
  const quote = factory.getByRole('dialog', { name: '提交报价' })
  const choose = async () => {
    await quote.getByRole('combobox').click()
    await factory.getByRole('option').first().click()
  }
  await choose()
  await press(quote, '提交报价')
  await press(factory, '查看提交的报价')
  await factory.getByRole('row').filter({ hasText: '云石吊灯' }).first().waitFor()

  // Another one makes it.
  await signIn(factory, '13710000000', '品牌商管理员')
  await menu(factory, '找货需求')
  await wanted(factory).getByRole('button', { name: 'AI智能报价' }).click()
  await press(factory, '人工报价')
  // `quote` is a locator and looks its dialog up at each use, so it still works after the other
  // account has signed in.
  const write = (name: string, text: string) => quote.getByRole('textbox', { name }).fill(text)
  await press(quote, '提交报价')
  await quote.getByText('请上传商品主图').waitFor()
  await quote.locator('input[type=file]').first().setInputFiles(picture)
  await write('商品标题', '手工云石灯')
  await press(quote, '创建新品牌')
  await factory.getByPlaceholder('请填写品牌名称').fill(' 北窗手作 ')
  // `press` compares names exactly, so the space between the two characters counts.
  await press(factory, '确 认')
  await quote.getByText('北窗手作').waitFor()
  await write('规格型号', '直径 50 厘米')
  await write('供应价', '500')
  // Equal to the supply price, which is refused: the retail price has to be higher.
  await write('建议零售价', '500')
  await write('运费', '20')
  await write('安装费', '0.5')
  await quote.getByText('建议零售价必须大于供应价').waitFor()
  await write('建议零售价', '900')
  // Two lamps, each 500 plus 20 freight and 0.5 installation: 2 × 520.5 = 1041. The retail price
  // has no part in it.
  await quote.getByText('1041.00').waitFor()
  await press(quote, '提交报价')
  await press(factory, '继续浏览需求')
  await wanted(factory).getByText('已提交报价').waitFor()

  await tab(shop, '询价记录')
  await tab(shop, 'AI找货')
  await wanted(shop).getByRole('button', { name: '查看报价' }).click()
  const lamp = shop.getByRole('row').filter({ hasText: '手工云石灯' })
  // 100 above the factory's 1041, which fits a commission of 10 percent on the goods alone, 2 ×
  // 500. At 20 percent it is 200, hence 1241 below.
  await lamp.getByText('¥1141.00').waitFor()
  await shop.getByRole('row').filter({ hasText: '木语家居' }).first().waitFor()
  await lamp.getByRole('button', { name: '修改' }).click()
  await shop.getByRole('spinbutton', { name: '找货佣金率' }).fill('20')
  await press(shop, '确认')
  await told(shop, '修改成功')
  await lamp.getByText('¥1241.00').waitFor()
  await lamp.getByRole('button', { name: '交付报价' }).click()
  await press(shop.getByRole('dialog', { name: '交付报价' }), '确定')
  await lamp.getByText('已交付').waitFor()

  const offers = await (await fetch(`${first.services.origin}/mobile/find/3`)).text()
  // The search starts at the wish, so whatever the page lists before it is skipped. `[^]` matches
  // line breaks too, and the price is the one after the commission was changed.
  const [, id = ''] = /name="quote" value="(\d+)"[^]*?手工云石灯 ￥1241/.exec(offers.slice(offers.indexOf(wish))) ?? []
  await customer({ choice: 'pay', quote: id, price: '1241' })

  await tab(shop, '订单记录')
  const order = shop.getByRole('article').filter({ hasText: '手工云石灯' })
  await order.getByText('实际支付: ¥1241').waitFor()
  await order.getByRole('button', { name: '跟单记录' }).click()
  const notes = shop.getByRole('dialog', { name: '跟单记录' })
  await notes.getByText('暂无跟单记录').waitFor()
  await notes.getByRole('textbox', { name: '内容' }).fill('已到货，\n客户满意')
  // Both files go in at once: the picture stays, and the film is refused with a message.
  await notes.locator('input[type=file]').setInputFiles([picture, film])
  await told(shop, '已有图片，不能上传视频')
  // An http address shows that the picture has reached the services; a preview from the page's own
  // memory would begin with blob: or data:.
  await notes.locator('figure img[src^=http]').waitFor()
  await press(notes, '发布跟单记录')
  await told(shop, '发布成功')
  const note = notes.getByRole('article').filter({ hasText: '客户满意' })
  await note.getByRole('button', { name: '放大第1张图片' }).waitFor()
  expect(await notes.getByRole('textbox', { name: '内容' }).inputValue()).toBe('')
  await notes.getByRole('textbox', { name: '内容' }).fill('正在安装')
  // The form is empty again after publishing, so the film is accepted now that no picture stands
  // beside it.
  await notes.locator('input[type=file]').setInputFiles(film)
  await notes.locator('figure video[src^=http]').waitFor()
  await press(notes, '发布跟单记录')
  await notes.getByRole('article').filter({ hasText: '正在安装' }).getByRole('button', { name: '播放视频' }).click()
  await expect.poll(() => shop.locator('video[autoplay]').getAttribute('src')).toMatch(/way\.mp4$/)
})
