/*
 * Follows two trades through the app: materials of a project that are ordered, recharged for and
 * paid, and a service that is published, asked about and deleted. Both run in one shared window,
 * and each test signs in itself, because the first needs a designer and the second a shop manager.
 * What happens outside the window, such as the order of the companion client or the payment behind
 * a code, is done by direct calls to the same services, with the token that the page keeps after
 * signing in.
 */
import type { Page } from 'playwright-core'
import { afterAll, beforeAll, expect, test } from 'vitest'
import type { GoodsCard, ModelInfo } from '#contract/records/goods'
import { press } from './support/press'
import { agree, told } from './support/prompts'
import { signIn } from './support/signIn'
import { openWindow, type Workbench } from './support/workbench'

let workbench: Workbench
let page: Page

beforeAll(async () => {
  ;({ workbench, page } = await openWindow())
})
afterAll(() => workbench?.close())

const menu = async (name: string) => {
  await press(page, '工作台')
  await page.getByRole('complementary').getByText(name, { exact: true }).click()
}

/** Calls the mall as the signed-in buyer, as the companion client does. */
async function mall<T>(path: string, body?: object) {
  // Read at each call, so the call acts for whoever is signed in at that moment. Somebody must
  // have signed in before.
  const accesstoken = await page.evaluate(() => localStorage.accessToken as string)
  // The body decides the method: without one, JSON.stringify gives undefined and a GET goes out
  // with no body, which fetch would otherwise refuse.
  const answer = await fetch(workbench.services.origin + path, {
    method: body ? 'POST' : 'GET',
    headers: { 'content-type': 'application/json', accesstoken },
    body: JSON.stringify(body),
  })
  return ((await answer.json()) as { result: T }).result
}
const paidGoods = async (keyword: string) => {
  const query = new URLSearchParams({ publicLibrary: '1', isPay: 'true', keyword })
  return (await mall<{ records: GoodsCard[] }>(`/buyer/goods/goods/es?${query}`)).records
}

test('materials of a project that are too dear for the balance are paid after a recharge, and used in it', async () => {
  await signIn(page, '13800000001', '设计师')
  const [scheme] = await paidGoods('方案')
  await mall('/buyer/asset/buyOption', { goodsSkuId: scheme!.id })

  await menu('批发商城')
  await page.getByPlaceholder('请输入商品id、商品名称').fill('茶几')
  await page.getByPlaceholder('请输入商品id、商品名称').press('Enter')
  await page.getByRole('article').filter({ hasText: '茶几' }).first().getByRole('button').click()
  await press(page, '下载到项目')
  await told(page, '素材加入项目成功')

  // The client has put others into its scene.
  const dmInfoList = (await paidGoods('茶几')).map(({ dmInfo }) => {
    // The model is JSON text within the card, so a card without it ends the test here. "class" is
    // a reserved word and needs another name as a variable.
    const { id, class: dmClass } = JSON.parse(dmInfo!) as ModelInfo
    return { dmId: id, dmClass }
  })
  const preOrderSn = await mall<string>('/buyer/liveScene/api/buyMaterialPreOrder', { projectId: 10_001, dmInfoList })
  // Changing the hash moves the page to the order without loading it anew.
  await page.evaluate((sn) => (location.hash = `#/chat/buyMaterial?preOrderSn=${sn}`), preOrderSn)
  const payer = page.getByText('支付方式：企业代付')
  await payer.waitFor()
  // The order waits while the user looks elsewhere.
  await menu('批发商城')
  await page.getByRole('tab', { name: '订单结算' }).click()
  await payer.waitFor()
  await press(page, '更换')
  // The force option skips Playwright's checks of whether the input itself can be seen and
  // clicked.
  await page.getByRole('radio', { name: '余额支付' }).check({ force: true })
  await press(page, '确认')
  // Shows that the balance is too small before the recharge. Otherwise the payment further down
  // would prove nothing about it.
  await expect.poll(() => page.getByRole('button', { name: '确认支付' }).isDisabled()).toBe(true)

  const ordered = page.waitForResponse(/recharge\/pc\/routine/)
  await press(page, '充值')
  const { data } = (await (await ordered).json()) as { data: { codeUrl: string } }
  // Plays the payer: the address in the code is told that the sum has been paid.
  await fetch(data.codeUrl, { method: 'POST', body: new URLSearchParams({ choice: 'pay' }) })
  await told(page, '充值成功')
  await press(page, '确认支付')
  await page.getByRole('heading', { name: '支付成功' }).waitFor()
  await press(page, '返回项目')
  // The same project that the order was made for, 10_001 above.
  await expect.poll(() => page.url()).toContain('projectId=10001')
})

test('a service goes from its first word to the market, is asked about, and taken down again', async () => {
  await signIn(page, '13800000001', '小店管理员')
  await menu('服务管理')
  await press(page, '新建')
  const drawer = page.getByRole('dialog', { name: '新建' })
  await drawer.getByText('全屋设计').click()
  await drawer.getByPlaceholder('请输入标签名称').fill('夜间灯光设计')
  await drawer.locator('[contenteditable]').click()
  // Keys go to whatever has the focus, so the editor has to be clicked first.
  await page.keyboard.type('按房间给出灯光方案')
  // Published too early on purpose: the form must ask for a picture and keep what was entered, as
  // only pictures are added before the second try.
  await press(drawer, '发布')
  await drawer.getByText('请上传图片').waitFor()
  const picture = 'static/256x256.png'
  await drawer.locator('input[type=file]').first().setInputFiles(picture)
  await drawer.getByRole('img', { name: '图片' }).waitFor({ state: 'attached' })
  // The wait begins before the click, since the chooser is reported only once, when it opens.
  const chosen = page.waitForEvent('filechooser')
  await drawer.getByRole('group', { name: '详情' }).getByRole('button', { name: '上传图片' }).click()
  await (await chosen).setFiles(picture)
  await drawer.locator('[contenteditable] img').waitFor({ state: 'attached' })
  await press(drawer, '发布')
  await told(page, '发布成功')

  await menu('服务市场')
  await press(page, '夜间灯光设计')
  await page.getByText('按房间给出灯光方案').waitFor()
  await press(page, '咨询客服')
  await page.getByText('正在咨询').waitFor()

  await menu('服务管理')
  // Looked up anew at each use, so it also finds the service under the other tab, after it has
  // been taken down.
  const row = page.getByRole('row').filter({ hasText: '夜间灯光设计' })
  await press(row, '下架')
  await agree(page)
  await told(page, '下架成功')
  await page.getByRole('tab', { name: '待发布' }).click()
  await press(row, '删除')
  await agree(page)
  await told(page, '删除成功')
  await expect.poll(() => row.count()).toBe(0)
})
