/*
 * Follows money from a purchase to the seller's bank and compares the sums that three people see.
 * The services run inside the test, so it can read and change their records, while buyer, seller
 * and operator each have a workbench of their own. Both tests measure the sums first and check the
 * differences, so the amounts already in the records don't matter. The sums are always read from
 * the screen, by going to the lists anew.
 */
import { mkdtemp, rm } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import type { Page } from 'playwright-core'
import { afterAll, beforeAll, expect, test } from 'vitest'
import { startServices } from '../standin/services/server'
import { troublesAt } from '../tools/runningServices.mjs'
import { press } from './support/press'
import { agree, told } from './support/prompts'
import { signIn } from './support/signIn'
import { openWorkbench, type Workbench } from './support/workbench'

let folder: string
/** They run in here, so that days can pass. */
let services: Awaited<ReturnType<typeof startServices>>
/**
 * Collected as they open, so that all of them can be closed at the end.
 */
const workbenches: Workbench[] = []
let buyer: Page
let seller: Page
let operator: Page

async function enter(account: string, role: string) {
  const { url: origin, close: stop } = services
  // The other workbenches wait for printed lines of their services. Here there is no such output
  // to read, so a call fails at once and says why.
  const prints = () => Promise.reject(new Error('These services print into the test'))
  const workbench = await openWorkbench({ beside: { services: { ...troublesAt(origin), origin, prints, stop } } })
  // Noted before signing in, so that it is closed even if that fails.
  workbenches.push(workbench)
  const page = await workbench.mainWindow()
  await signIn(page, account, role)
  return page
}

beforeAll(async () => {
  folder = await mkdtemp(join(tmpdir(), 'services-'))
  // Port 0 takes any free one, and the records lie in a folder of their own that is deleted
  // afterwards.
  services = await startServices({ port: 0, folder })
  ;[buyer, seller, operator] = await Promise.all([
    enter('13800000002', '个人会员'),
    enter('13800000001', '设计师'),
    enter('13800000008', '平台管理员'),
  ])
})
afterAll(async () => {
  // The applications go first, as they still talk to the services, and the folder goes last, when
  // nothing writes to it any more.
  await Promise.all(workbenches.map((workbench) => workbench.close()))
  await services.close()
  await rm(folder, { recursive: true })
})

const tab = (page: Page, name: string) => page.getByRole('tab', { name, exact: true }).click()
const menu = (page: Page, name: string) => page.getByRole('complementary').getByText(name, { exact: true }).click()
/**
 * Rounds to whole cents, since sums of fractions are inexact: 0.1 + 0.2 gives 0.30000000000000004,
 * which this turns into 0.3.
 */
const cents = (yuan: number) => Math.round(yuan * 100) / 100

/** The sum above a list, as soon as the services have told it. */
async function sumOn(page: Page, label: string) {
  // The amount stands beside its label, so the search begins at the label's parent.
  const text = () => page.getByText(label, { exact: true }).locator('..').getByText(/^¥/).innerText()
  await expect.poll(text).toMatch(/^¥\d+\.\d\d$/)
  // Drops the currency sign: ¥179.10 becomes 179.1.
  return Number((await text()).slice(1))
}

/** What the seller has earned, as the tabs tell it. */
async function earned() {
  await menu(seller, '我的钱包')
  await menu(seller, '素材收益')
  const sums: number[] = []
  for (const [name, label] of [
    ['在途收益', '小计:'],
    ['结算收益', '可提现金额:'],
    ['累计收益', '小计:'],
  ] as const) {
    // The wait begins before the tab is pressed and ends with the new answer, so the sum of the
    // previous tab isn't taken for this one.
    const counted = seller.waitForResponse(/getMyIncomeCateList/)
    await tab(seller, name)
    await counted
    sums.push(await sumOn(seller, label))
  }
  // The order follows the tabs above: in transit, free to withdraw, and the total already paid
  // out.
  const [inTransit = 0, free = 0, withdrawn = 0] = sums
  return { inTransit, free, withdrawn }
}
/**
 * The platform's own share, read in the same way from the operator's page.
 */
async function kept() {
  await menu(operator, '我的钱包')
  const counted = operator.waitForResponse(/getMyIncomeCateList/)
  await menu(operator, '平台结余')
  await counted
  return sumOn(operator, '小计：')
}

/**
 * The pattern picks the kind of withdrawal by the beginning of its label. No amount is entered;
 * the whole free sum is withdrawn.
 */
async function withdraw(type: RegExp) {
  await tab(seller, '结算收益')
  await press(seller, '发起提现申请')
  const form = seller.getByRole('dialog', { name: '发起提现申请' })
  await form.getByText(type).click()
  await form.getByLabel('收款人账号').fill('6222 0001')
  await form.getByLabel('收款人名称').fill('林书瑶')
  await form.getByLabel('收款人银行').fill('杭州银行')
  await press(form, '确认')
  await told(seller, '提交成功')
}

async function upload(page: Page, name: string, mimeType: string) {
  const dialog = page.getByRole('dialog', { name: /^上传/ })
  await dialog.locator('input[type=file]').setInputFiles({ name, mimeType, buffer: Buffer.from('x') })
  await dialog.getByRole('img', { name: '已上传' }).waitFor()
  // Without an answer, the record tells that it has them.
  await workbenches[0]!.services.lose('withdrawalUpdate')
  // All workbenches share the same services, so it doesn't matter through which one the answer is
  // lost, nor whose page uploads.
  await press(dialog, '确定')
  await told(page, '上传成功')
}
/**
 * Row 0 holds the headings. The lists begin with the newest entry, which is the one a test has
 * just caused.
 */
const first = (page: Page) => page.getByRole('row').nth(1)

test('what a buyer pays is what the seller and the platform earn, on every screen', async () => {
  const { materials, assets } = services.world
  const isBought = (sku: number) => Boolean(assets.find(({ skuId }) => skuId === sku))
  const [designer] = services.world.users.where(({ realName, role }) => realName === '林书瑶' && role === 'DESIGNER')
  // Looks for something that can be sold: approved, by this designer, at 199, and not yet bought
  // by anyone.
  const scheme = materials.find(
    (one) =>
      one.ownerId === designer!.id &&
      one.status === 'passed' &&
      one.model.class === 'project' &&
      one.price === 199 &&
      !isBought(one.id),
  )!
  const { id, goodsId } = scheme
  // Nine tenths of 199 go to the seller, and the remaining 19.90 stay with the platform.
  const share = 179.1
  const before = await earned()
  const keptBefore = await kept()

  // The page is opened while the price is 189. `scheme` keeps the record as it was found, with
  // 199, and is used later to put that price back.
  materials.change(scheme, { price: 189 })
  await buyer.evaluate(
    (query) => (location.hash = `#/chat/goodsDetail?${query}`),
    `skuId=${id}&goodsId=${goodsId}&es_libraryType=publicLibrary`,
  )
  await press(buyer, '立即购买 ¥189.00')
  // The seller changes the price before the buyer has paid.
  materials.change(scheme, {})
  const troubles = troublesAt(services.url)
  // A price that can't be checked must stop the payment as well. The page reports the failure, and
  // the same button can be pressed again.
  await troubles.fail('goodsSku')
  await press(buyer, '确认支付')
  await told(buyer, '网络连接失败')
  await troubles.free()
  await press(buyer, '确认支付')
  // The change is noticed when paying. The buyer is sent back and has to agree to the new price
  // with a new purchase.
  await told(buyer, '商品价格已变更，请核对后重新购买')
  await press(buyer, '立即购买 ¥199.00')
  const paying = buyer.getByRole('dialog', { name: '结算信息' })
  const balance = async () => Number(/[\d.]+/.exec(await paying.getByText('充值余额').innerText())?.[0] ?? 0)
  // The balance reads 0 until it has loaded, so the test waits before noting it.
  await expect.poll(balance).toBeGreaterThan(0)
  const held = await balance()
  await paying.getByRole('button', { name: '充值' }).first().click()
  // Among the recharge requests the one for 200 is picked by its body, as others may have been
  // sent for other amounts.
  const ordered = buyer.waitForResponse(
    (answer) => answer.url().includes('recharge/pc/routine') && answer.request().postData()!.includes('"price":200'),
  )
  await press(buyer, '200元')
  const { data } = (await (await ordered).json()) as { data: { codeUrl: string } }
  await fetch(data.codeUrl, { method: 'POST', body: new URLSearchParams({ choice: 'pay' }) })
  // The dialog takes up the recharge by itself while it stays open.
  await expect.poll(balance).toBe(cents(held + 200))
  await press(buyer, '确认支付')
  await told(buyer, '购买成功')

  await press(buyer, '工作台')
  await menu(buyer, '我的钱包')
  // 200 came in and 199 went out, so the buyer holds one yuan more than before.
  await buyer.getByText(cents(held + 200 - 199).toFixed(2), { exact: true }).waitFor()
  await first(buyer).getByText('-199.00元').waitFor()
  const [order = ''] = /SC\d+/.exec(await first(buyer).innerText()) ?? []
  await menu(buyer, '素材订单')
  // `[^]*` also spans line breaks, which separate the cells in the row's text. The order number
  // ties buyer's and seller's records to the same sale.
  await expect.poll(() => first(buyer).innerText()).toMatch(new RegExp(`${order}[^]*￥199`))
  await menu(seller, '我的钱包')
  await menu(seller, '素材收益')
  await tab(seller, '在途收益')
  await expect.poll(() => first(seller).innerText()).toMatch(new RegExp(`${order}[^]*${share}`))
  // Only the sum in transit grows, by 179.10; nothing can be withdrawn yet.
  expect(await earned()).toEqual({ ...before, inTransit: cents(before.inTransit + share) })
  // The platform's sum grows by 199 − 179.10 = 19.90.
  expect(await kept()).toBe(cents(keptBefore + 199 - share))
})

test('what was earned is refused once, asked for again, and paid to the bank', async () => {
  const { incomes } = services.world
  const before = await earned()
  // Three days pass.
  for (const income of incomes.where(({ sourceType, settlesAt }) => sourceType === 21 && settlesAt > Date.now()))
    incomes.change(income, { settlesAt: Date.now() })
  // Everything in transit, including the sale of the previous test, becomes free at once.
  const free = cents(before.free + before.inTransit)
  const settled = { ...before, inTransit: 0, free }
  expect(await earned()).toEqual(settled)

  await withdraw(/^企业提现/)
  // Asking takes the whole sum out of what is free, but it doesn't count as paid out yet.
  expect(await earned()).toEqual({ ...settled, free: 0 })
  await tab(seller, '提现记录')
  await first(seller).getByText('待上传发票').waitFor()
  await press(first(seller), '上传发票')
  // The comma in the name must not break the record of the uploaded file.
  await upload(seller, '发票,1.pdf', 'application/pdf')
  await first(seller).getByText('待审核').waitFor()

  await menu(operator, '数字资产佣金')
  await first(operator)
    .getByText(`¥${free.toFixed(2)}`)
    .waitFor()
  await press(first(operator), '审核')
  await press(operator, '驳回')
  await operator.getByPlaceholder('请输入驳回原因').fill('发票抬头有误')
  await press(operator, '确 定')
  await told(operator, '已驳回')
  await first(operator).getByText('已驳回').waitFor()
  // After the refusal the sum is free again in full, so it can be asked for a second time.
  expect(await earned()).toEqual(settled)

  await withdraw(/^个人提现/)
  // The operator's list still shows the refused request; searching loads the new one.
  await press(operator, '搜索')
  // A personal withdrawal needs no invoice and can be decided straight away.
  await press(first(operator), '审核')
  await press(operator, '通过')
  await agree(operator)
  await told(operator, '审核通过')
  await press(first(operator), '上传支付凭证')
  await upload(operator, '回单.png', 'image/png')
  await first(operator).getByText('已完成').waitFor()
  // Once the receipt is uploaded, the sum has moved from free to paid out and appears in neither
  // twice.
  expect(await earned()).toEqual({ ...settled, free: 0, withdrawn: cents(before.withdrawn + free) })
  await tab(seller, '提现记录')
  await first(seller).getByText('已完成').waitFor()
})
