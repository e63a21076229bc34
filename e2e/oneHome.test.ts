import type { Page } from 'playwright-core'
import { afterAll, beforeAll, expect, test } from 'vitest'
import { press } from './support/press'
import { agree, told } from './support/prompts'
import { signIn } from './support/signIn'
import { openWorkbench, type Workbench } from './support/workbench'

const workbenches: Workbench[] = []
/** The circle's owner sits here first, then the administrator of the design company, then the brand's. */
let office: Page
/** And here the platform, then the designer. */
let studio: Page

const [estate, company, project] = ['江畔里', '杭州青禾空间设计有限公司', '江畔里李先生的家']
const flat = '江畔里临江户型128㎡'
const pixel = 'iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNk+M9QDwADhgGAWjR9awAAAABJRU5ErkJggg=='
const picture = { name: 'cover.png', mimeType: 'image/png', buffer: Buffer.from(pixel, 'base64') }

const menu = (page: Page, name: string) => page.getByRole('complementary').getByText(name, { exact: true }).click()
const tab = (page: Page, name: string) => page.getByRole('tab', { name, exact: true }).click()
const row = (page: Page, text: string) => page.getByRole('row').filter({ hasText: text }).first()
const card = (page: Page, name: string) =>
  page.getByRole('article').filter({ has: page.getByRole('heading', { name, exact: true }) })
const inCents = (text: string) => Math.round(Number(/\d+\.\d\d/.exec(text)?.[0]) * 100)

beforeAll(async () => {
  const first = await openWorkbench()
  workbenches.push(first)
  const second = await openWorkbench({ beside: first })
  workbenches.push(second)
  office = await first.mainWindow()
  studio = await second.mainWindow()
  await Promise.all([signIn(office, '13800000006', '商圈圈主'), signIn(studio, '13800000008', '平台管理员')])
})
afterAll(() => Promise.all(workbenches.map((workbench) => workbench.close())))

test('an estate is entered, approved, and opened for a design company', async () => {
  await menu(office, '楼盘管理')
  await press(office, '新建楼盘')
  const form = office.getByRole('dialog', { name: '新建楼盘' })
  await form.locator('input[type=file]').first().setInputFiles(picture)
  await form.getByRole('img', { name: '楼盘封面' }).waitFor()
  await form.getByPlaceholder('请输入楼盘名称').fill(estate)
  await form.getByPlaceholder('请输入楼盘详细地址').fill('闻涛路8号')
  await form.getByPlaceholder('请选择楼盘地址').click()
  for (const region of ['浙江省', '杭州市', '滨江区'])
    await office.getByRole('menuitem', { name: region, exact: true }).click()
  await press(form, '添加户型')
  await form.getByPlaceholder('请输入户型名称').fill('临江户型')
  await form.getByPlaceholder('请输入户型户型面积').fill('128')
  await press(form, '绑定客服')
  await office.getByRole('listitem').filter({ hasText: '若兰客服' }).getByRole('button', { name: '绑定' }).click()
  await press(form, '提交审核')
  await row(office, estate).getByText('审核中').waitFor()

  await menu(studio, '楼盘审核')
  await press(row(studio, estate), '审核')
  await press(studio, '通过')
  await agree(studio)
  await row(studio, estate).getByText('已通过').waitFor()

  await tab(office, '已授权')
  await row(office, estate).getByText('+管理授权会员').click()
  const opened = row(office, company).locator('.el-switch')
  await opened.click()
  await expect.poll(() => opened.getAttribute('class')).toContain('is-checked')
})

test('a designer of that company makes a show flat there, and learns of its publication', async () => {
  await signIn(studio, '13800000001', '设计师')
  await menu(studio, '商圈社区')
  await studio.getByRole('button', { name: estate }).click()
  await press(studio, '快捷创建数字板房')
  await expect.poll(() => studio.getByLabel('名称').inputValue()).toBe(flat)
  await studio.getByRole('button', { name: '上传图片' }).locator('input').setInputFiles(picture)
  await studio.getByRole('img', { name: '图片', exact: true }).waitFor()
  await studio.getByLabel('风格').fill('侘寂')
  await press(studio, '确定创建')
  await press(studio, `查看${flat}`)
  await press(studio, '提交审核')
  await agree(studio)
  await row(studio, flat).getByText('审核中').waitFor()

  await signIn(office, '13800000003', '设计企业管理员')
  await menu(office, '楼盘样板间')
  await press(row(office, flat), '详情')
  await press(office, '审核')
  await press(office, '通过')
  await told(office, '项目已通过')

  await press(studio, '通知')
  await studio.getByText(`您提交的“${flat}”已审核通过并发布`).waitFor()
  await press(studio, '关闭通知')
})

test("a customer's project begins with it, and takes up goods of a brand", async () => {
  await menu(studio, '楼盘样板间')
  // The page before has a tab of the next one's name.
  await tab(studio, '我的设计')
  await tab(studio, '楼盘数字板房')
  await press(card(studio, flat), '创建项目')
  const begun = studio.getByRole('dialog', { name: '创建项目' })
  await expect.poll(() => begun.getByLabel('项目名称').inputValue()).toBe(flat)
  await begun.getByLabel('项目名称').fill(project)
  await press(begun, '确认创建')
  await card(studio, project).waitFor()

  await menu(studio, '公共库')
  const current = studio.getByRole('complementary', { name: '当前项目' })
  await current.getByRole('button').first().click()
  await studio.getByRole('dialog', { name: '选择项目' }).getByText(project).click()
  await current.getByText(project).first().waitFor()
  await press(studio, '展开')
  await press(studio.getByRole('group', { name: '是否付费' }), '付费')
  await studio.getByPlaceholder('输入绘境ID、关键词、图片进行搜索').fill('木语 茶几')
  await press(studio, '搜索')
  const table = studio.getByRole('article').filter({ has: studio.getByRole('button', { name: /^木语.*茶几/ }) })
  await table.first().locator('img').first().dragTo(current)
  await told(studio, '素材加入项目成功')
})

/** Orders what isn't paid yet of the project's materials. Gives what it costs. */
async function settle() {
  await tab(studio, '项目素材')
  await press(studio, '结算')
  const due = studio.getByText('应付金额')
  await studio.getByText('支付方式：企业代付').waitFor()
  return inCents(await due.innerText())
}
async function pay() {
  await press(studio, '确认支付')
  await studio.getByRole('heading', { name: '支付成功' }).waitFor()
  await press(studio, '返回项目')
}
const inYuan = (cents: number) => (cents / 100).toFixed(2)
const balance = async (page: Page) =>
  inCents(await page.getByText('我的余额').locator('..').getByRole('strong').innerText())
async function openWallet(page: Page) {
  await menu(page, '已购素材')
  await menu(page, '我的钱包')
  await expect.poll(() => balance(page)).toBeGreaterThan(0)
  return balance(page)
}
/** The order that the shown wallet has paid last. */
async function lastOrder(page: Page, paid: number) {
  const bill = page
    .getByRole('row')
    .filter({ hasText: `-${inYuan(paid)}元` })
    .first()
  return { number: /SC\d+/.exec(await bill.innerText())?.[0] ?? '', paid }
}
const orders: { number: string; paid: number }[] = []

test('the designer pays for them after a recharge, and the company for what comes later', async () => {
  const before = [await openWallet(studio), await openWallet(office)] as const
  await menu(studio, '我的项目')
  await press(studio, `查看${project}`)
  const own = await settle()
  await press(studio, '更换')
  await studio.getByRole('radio', { name: '余额支付' }).check({ force: true })
  await press(studio, '确认')
  const ordered = studio.waitForResponse(/recharge\/pc\/routine/)
  await press(studio, '充值')
  const { data } = (await (await ordered).json()) as { data: { codeUrl: string } }
  // As the page does that the code leads to.
  await fetch(data.codeUrl, { method: 'POST', body: new URLSearchParams({ choice: 'pay' }) })
  await told(studio, '充值成功')
  await pay()

  await menu(studio, '公共库')
  await studio.getByPlaceholder('输入绘境ID、关键词、图片进行搜索').fill('木语 沙发')
  await press(studio, '搜索')
  await studio
    .getByRole('button', { name: /^木语.*沙发/ })
    .first()
    .click()
  const name = await studio.getByRole('heading', { name: /^木语/ }).innerText()
  await press(studio, '下载到项目')
  await told(studio, '素材加入项目成功')
  await press(studio, '工作台')
  await menu(studio, '我的项目')
  await press(studio, `查看${project}`)
  const common = await settle()
  await pay()

  await tab(studio, '项目素材')
  await press(studio, '结算')
  await told(studio, '项目中没有需要结算的素材')
  await menu(studio, '已购素材')
  await studio.getByRole('button', { name, exact: true }).waitFor()
  await Promise.all([openWallet(studio), openWallet(office)])
  // A yuan had been topped up.
  await expect.poll(() => balance(studio)).toBe(before[0] + 100 - own)
  await expect.poll(() => balance(office)).toBe(before[1] - common)
  orders.push(await lastOrder(studio, own), await lastOrder(office, common))
})

test('what was paid is what the brand and the platform have earned', async () => {
  await Promise.all([signIn(office, '13800000004', '品牌商管理员'), signIn(studio, '13800000008', '平台管理员')])
  await menu(office, '素材收益')
  await menu(studio, '平台结余')
  for (const { number, paid } of orders) {
    const earned = async (page: Page) => {
      const rows = page.getByRole('row').filter({ hasText: number })
      await rows.first().waitFor()
      const shares = (await rows.allInnerTexts()).map((text) => inCents(text.split('+').at(-1)!))
      return shares.reduce((sum, share) => sum + share, 0)
    }
    expect((await earned(office)) + (await earned(studio))).toBe(paid)
  }
})
