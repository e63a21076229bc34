import type { Page } from 'playwright-core'
import { afterAll, beforeAll, expect, test } from 'vitest'
import type { NoticeMessage } from '#contract/records/platform'
import { makeLink, openLink } from './support/orderLinks'
import { press } from './support/press'
import { agree, closeAll, told } from './support/prompts'
import { signIn } from './support/signIn'
import { openWorkbench, type Workbench } from './support/workbench'

/** From what a home needs to its order: a shop asks, others quote, and a customer pays what all of them have seen. */
let first: Workbench
let second: Workbench
let shop: Page
/** Whoever quotes sits here, one after the other. */
let others: Page

const project = '拾光里D户型侘寂'
const order = '确认生成下单链接（有效下单次数：1次）'
const menu = (page: Page, name: string) => page.getByRole('complementary').getByText(name, { exact: true }).click()
const tab = (name: string | RegExp) => shop.getByRole('tab', { name }).click()
const row = (page: Page, text: string) => page.getByRole('row').filter({ hasText: text }).first()
const tick = (text: string) => row(shop, text).getByRole('checkbox').press(' ')
async function openNotice(page: Page, title: string) {
  const listed = page.waitForResponse(/message\/page/)
  // The messages have a door of that name, too.
  await page.getByTitle('通知', { exact: true }).click()
  const { data } = (await (await listed).json()) as { data: { list: NoticeMessage[] } }
  // Earlier ones stand there until the list has arrived, and others may have come since.
  const { createTime } = data.list.find((notice) => notice.title === title)!
  const notices = page.getByRole('region', { name: '通知' }).getByRole('article').filter({ hasText: createTime })
  await notices.filter({ hasText: title }).first().getByText('详情>').click()
}

async function openCart() {
  await menu(shop, '参与项目')
  await press(shop, `查看${project}`)
  await tab(/项目购物车/)
}
/** Takes the project's own address, with which a new one begins. */
async function takeAddress() {
  await expect.poll(() => shop.getByPlaceholder('请输入联系电话').inputValue()).not.toBe('')
  await press(shop, '确认修改')
}
async function orderWithAddress() {
  await press(shop, '生成下单链接')
  await press(shop, '立即创建')
  await takeAddress()
  const dialog = shop.getByRole('dialog', { name: '生成下单链接' })
  await dialog.getByText('滨江大道121号').waitFor()
  return (await dialog.locator('dt:text("合计总价") + dd').innerText()).replace('¥ ', '')
}

beforeAll(async () => {
  first = await openWorkbench()
  second = await openWorkbench({ beside: first })
  shop = await first.mainWindow()
  others = await second.mainWindow()
  await Promise.all([signIn(shop, '13800000001', '小店管理员'), signIn(others, '13800000005', '小店伙伴')])
})
afterAll(async () => {
  await second?.close()
  await first?.close()
})

test('a shop asks for what a home needs: on the platform, nearby, and for a scene', async () => {
  await menu(shop, '参与项目')
  await press(shop, `查看${project}`)
  await tab('物料清单')
  await tick('云朵布艺沙发')
  await tick('原野实木床')
  await press(shop, '平台询价')
  const demand = shop.getByRole('dialog', { name: '确认需求' })
  await press(demand, '添加收货地址')
  await takeAddress()
  await demand.getByText('收货地址：江苏省').waitFor()
  await press(demand, '确认')
  await press(shop, '确认并发布需求')
  await row(shop, '原野实木床').getByText('询价中').waitFor()

  await shop.getByPlaceholder('搜索产品名称').fill('定制衣柜')
  await shop.keyboard.press('Enter')
  await row(shop, '原野实木床').waitFor({ state: 'hidden' })
  await tick('定制衣柜')
  await press(shop, '本地询价')
  const nearby = shop.getByRole('dialog', { name: '本地询价' })
  await nearby.getByText('请选择', { exact: true }).click()
  await shop.getByRole('option', { name: '现代简约' }).click()
  await nearby.getByPlaceholder('请选择产品分类').click()
  await shop.getByRole('menuitem', { name: '柜架' }).click()
  await press(nearby, '确认发布并生成链接')
  await shop.getByText('书瑶，邀请您提供产品报价').waitFor()
  await closeAll(shop)
  await expect.poll(() => row(shop, '定制衣柜').innerText()).toContain('询价中')

  await menu(shop, '绘境服务')
  await press(shop, '绘境服务询价')
  const scene = shop.getByRole('dialog', { name: '服务询价' })
  await scene.getByPlaceholder('请输入').fill('主卧朝东，想看清晨的光线')
  await press(scene, '选择')
  const account = shop.getByRole('dialog', { name: '交付账号' })
  await account.getByText('C端用户').click()
  await account.getByRole('combobox').fill('13800000002')
  await shop.getByRole('option', { name: /周明远/ }).click()
  await press(account, '确认')
  await press(scene, '发布询价')
  await told(shop, '发布询价成功')
})

test('a store and a provider of scenes quote what is asked of them', async () => {
  await menu(others, '本地需求')
  await press(row(others, project), '查看需求')
  await press(others, '提交报价')
  const offer = others.getByRole('dialog', { name: '报价', exact: true })
  const fill = (name: string, text: string) => offer.getByRole('textbox', { name, exact: true }).fill(text)
  await press(offer, '添加品牌')
  await others.getByPlaceholder('请输入品牌名称').fill('云集定制')
  await press(others.getByRole('dialog', { name: '新建品牌' }), '确认')
  await fill('零售价', '1288.8')
  await fill('运费', '66.6')
  await fill('报价有效期', '15')
  await offer.getByLabel('安装物流').fill('送货上门并安装')
  await press(offer, '确认')
  await told(others, '提交成功')

  await signIn(others, '13800000012', '小店伙伴')
  await menu(others, '本地需求')
  await others.getByRole('button', { name: '查看需求' }).first().click()
  await others.getByText('主卧朝东，想看清晨的光线').waitFor()
  await press(others, '提交报价')
  await fill('零售价', '2888.8')
  // The platform keeps a tenth.
  await expect.poll(() => offer.innerText()).toContain('¥2599.92')
  await fill('报价有效期', '15')
  await press(offer, '确认')
  await told(others, '提交成功')
})

test('the partner store is told of the rest, corrects a quote, and writes to the shop', async () => {
  await signIn(others, '13800000005', '小店管理员')
  await openNotice(others, '收到新需求')
  const demand = others.getByRole('dialog', { name: '需求详情' })
  const sofa = row(others, '云朵布艺沙发')
  // Suppliers of the platform take a quarter of a minute.
  const answered = async () => {
    await press(demand, '搜索')
    return sofa.innerText()
  }
  await expect.poll(answered, { interval: 1000 }).toMatch(/2\s+查看当前物料的报价记录/)
  await sofa.getByRole('button', { name: '查看当前物料的报价记录 >' }).click()
  await press(row(others, '已交付'), '编辑报价')
  const editor = others.getByRole('dialog', { name: '编辑报价' })
  await editor.getByRole('textbox', { name: '运费' }).fill('66.66')
  await press(editor, '保存')
  await told(others, '编辑成功')
  await press(others.getByRole('dialog', { name: '报价记录' }), '关闭此对话框')

  await press(demand, '联系发布人')
  await others.getByPlaceholder('请输入聊天内容...').fill('沙发的运费改为66.66元')
  await press(others, '发送')
  await menu(shop, '消息')
  await shop.getByText('沙发的运费改为66.66元').first().waitFor()
})

test('the shop compares, and what the customer pays is the sum that everybody sees', async () => {
  await openNotice(shop, '报价已更新')
  const quotes = shop.getByRole('dialog', { name: '报价记录' })
  await quotes.getByText('云朵布艺沙发').first().waitFor()
  await expect.poll(() => quotes.getByRole('button', { name: '编辑报价' }).count()).toBe(2)
  await closeAll(shop)

  await openCart()
  await tick('云朵布艺沙发')
  await tick('原野实木床')
  const total = await orderWithAddress()
  expect(total).toMatch(/\.66$/)
  const id = await makeLink(shop, order)
  expect(await openLink(first, id, 'pay')).toContain(`￥${total}<`)
  await closeAll(shop)

  await menu(shop, '好物收益')
  await press(row(shop, '2745.00 x 2'), '订单详情')
  await shop.getByText(`￥${total}`).waitFor()
  await closeAll(shop)
})

test('what was quoted nearby is ordered after its review, at the price that its reviewer has seen', async () => {
  await openCart()
  await tick('云集定制')
  expect(await orderWithAddress()).toBe('2710.8')
  const id = await makeLink(shop, '提交生成下单链接申请')
  await menu(shop, '下单评审')
  await shop.getByText(`链接id ：${id}`).waitFor()

  // Meanwhile the store corrects its quote.
  await signIn(others, '13800000005', '小店伙伴')
  await menu(others, '本地需求')
  await press(row(others, project), '查看需求')
  await press(others, '查看 >')
  await press(others, '编辑报价')
  const offer = others.getByRole('dialog', { name: '报价', exact: true })
  await offer.getByRole('textbox', { name: '零售价', exact: true }).fill('1300.5')
  await press(offer, '确认')
  await told(others, '提交成功')

  const pass = async () => {
    await shop.getByRole('button', { name: '审核通过' }).first().click()
    await agree(shop)
  }
  await pass()
  await told(shop, '的价格、费用或数量已变更，请核对后重新审核')
  await shop.getByText('¥1300.5', { exact: true }).waitFor()
  expect(await openLink(first, id)).toContain('该链接正在审核中')
  await pass()
  await expect.poll(() => openLink(first, id)).toContain('立即支付')
  expect(await openLink(first, id, 'pay')).toContain('￥2734.2<')

  await menu(shop, '绘境服务')
  await row(shop, '¥2888.8').waitFor()
})
