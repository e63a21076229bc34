/*
 * Follows an estate from its entry to its use, and checks the lists and accounts that belong to
 * running one. Two applications work on the same services, so that one person's decision can be
 * seen by another. The owner's page keeps its account throughout, while the other page changes
 * between administrator, shop and property company. The later tests start from a fresh sign-in,
 * except the one on merchants, which goes on where the building was made.
 */
import type { Page } from 'playwright-core'
import { afterAll, beforeAll, expect, test } from 'vitest'
import { press } from './support/press'
import { agree, closeAll, told } from './support/prompts'
import { signIn } from './support/signIn'
import { openWorkbench, type Workbench } from './support/workbench'

let workbench: Workbench
/**
 * Opened beside the first one and using its services, so it has to be opened after it and closed
 * before it.
 */
let second: Workbench
/** The business circle's owner sits at a computer of their own. */
let owner: Page
let page: Page

/**
 * The helpers take the page as an argument, because two people act in turn.
 */
const menu = (page: Page, name: string) => page.getByRole('complementary').getByText(name, { exact: true }).click()
const row = (page: Page, name: string) => page.getByRole('row').filter({ hasText: name }).first()
/**
 * Uploaded as the estate's cover; the form needs a real picture, whose content doesn't matter.
 */
const pixel = 'iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNk+M9QDwADhgGAWjR9awAAAABJRU5ErkJggg=='

/** Both begin anew, with nothing open. */
const enter = () => Promise.all([signIn(owner, '13800000006', '商圈圈主'), signIn(page, '13800000008', '平台管理员')])

beforeAll(async () => {
  workbench = await openWorkbench()
  second = await openWorkbench({ beside: workbench })
  owner = await workbench.mainWindow()
  page = await second.mainWindow()
  await enter()
})
afterAll(async () => {
  await second?.close()
  await workbench?.close()
})

test('an estate is entered, approved and opened for a shop, which alone can then begin a show flat there', async () => {
  await menu(owner, '楼盘管理')
  await press(owner, '新建楼盘')
  const form = owner.getByRole('dialog', { name: '新建楼盘' })
  const cover = { name: 'cover.png', mimeType: 'image/png', buffer: Buffer.from(pixel, 'base64') }
  await form.locator('input[type=file]').first().setInputFiles(cover)
  await form.getByRole('img', { name: '楼盘封面' }).waitFor()
  await form.getByPlaceholder('请输入楼盘名称').fill('云栖里')
  await form.getByPlaceholder('请输入楼盘详细地址').fill('江南大道1号')
  // The name that is already taken is reported while the form is being filled, before anything is
  // submitted.
  await form.getByText('楼盘名称已存在').waitFor()
  await form.getByPlaceholder('请输入楼盘名称').fill('望江台')
  await form.getByPlaceholder('请选择楼盘地址').click()
  // Each level offers its entries after the one above has been clicked, so the order from province
  // to district matters.
  for (const region of ['浙江省', '杭州市', '滨江区'])
    await owner.getByRole('menuitem', { name: region, exact: true }).click()
  await press(form, '添加户型')
  await form.getByPlaceholder('请输入户型名称').fill('观景户型')
  await press(form, '提交审核')
  // The floor plan has a name but no area yet. The refusal leaves the form open with its entries,
  // and the same button works once the rest is filled in.
  await told(owner, '请输入完整户型面积！')
  await form.getByPlaceholder('请输入户型户型面积').fill('128')
  await press(form, '绑定客服')
  await owner.getByRole('listitem').filter({ hasText: '若兰客服' }).getByRole('button', { name: '绑定' }).click()
  await press(form, '提交审核')
  await row(owner, '望江台').getByText('审核中').waitFor()

  await menu(page, '楼盘审核')
  await row(page, '望江台').getByRole('button', { name: '审核' }).click()
  await page.getByRole('dialog', { name: '楼盘审核' }).getByText('观景户型').waitFor()
  // What has been decided, here or by a colleague, isn't offered again.
  await workbench.services.lose('passHouse')
  await press(page, '通过')
  await agree(page)
  // Though the answer to the approval was lost, the page finds out that the decision has been made
  // and disables the refusal.
  await expect.poll(() => page.getByRole('button', { name: '驳回' }).isDisabled()).toBe(true)
  await closeAll(page)
  await page.getByRole('tab', { name: '已授权' }).click()
  await row(page, '望江台').getByText('已通过').waitFor()

  await owner.getByRole('tab', { name: '已授权' }).click()
  await row(owner, '望江台').getByText('+管理授权会员').click()
  // The switch has no name of its own to ask for, so it is found by its class, and its state is
  // read from there as well.
  const shop = row(owner, '拾光家居生活馆').locator('.el-switch')
  await shop.click()
  await expect.poll(() => shop.getAttribute('class')).toContain('is-checked')

  // The same account signs in twice with different roles. As a designer it may not publish for
  // this estate; as the shop's administrator, below, it may.
  await signIn(page, '13800000001', '设计师')
  await menu(page, '商圈社区')
  await page.getByRole('button', { name: '望江台' }).click()
  await press(page, '快捷创建数字板房')
  await told(page, '您所在的企业未得到该楼盘数字板房的发布权限')

  await signIn(page, '13800000001', '小店管理员')
  await menu(page, '商圈社区')
  await page.getByRole('button', { name: '望江台' }).click()
  await press(page, '快捷创建数字板房')
  await press(page, '查看')
  const estate = page.getByRole('dialog', { name: '楼盘详情' })
  // The name stands in an input, so its value is read, and repeatedly until the details have been
  // loaded.
  await expect.poll(() => estate.getByPlaceholder('请输入楼盘名称').inputValue()).toBe('望江台')
})

test('a property company makes the rooms of a building by the hundred', async () => {
  await signIn(page, '13800000013', '小店伙伴')
  await menu(page, '楼盘运营')
  await page.getByRole('button', { name: '打开', exact: true }).first().click()
  await press(page, '新增楼栋')
  const form = page.getByRole('dialog', { name: '新增楼栋及房号' })
  await form.getByPlaceholder('请输入楼栋号').fill('9幢')
  await form.getByPlaceholder('请输入楼层数').fill('33')
  // One room is in the form already, and seven presses add the others up to 8. On 33 floors that
  // makes 264 rooms.
  for (let room = 2; room <= 8; room++) await press(form, '增加房号')
  await press(form, '生成房号')
  await press(page, '9幢')
  await page.getByText('共 264 条').waitFor()
  await row(page, '103').getByRole('button', { name: '编辑' }).click()
  await page.getByPlaceholder('请输入客户姓名').fill('李先生')
  await press(page, '保存')
  await row(page, '103').getByText('李先生').waitFor()
  await row(page, '102').getByRole('button', { name: '删除' }).click()
  await agree(page)
  await told(page, '删除成功!')
  // One room was deleted, and the total has to follow: 264 − 1 = 263.
  await expect.poll(() => page.getByText(/^共 \d+ 条$/).innerText()).toBe('共 263 条')
})

test('merchants keep their places in the list while some are chosen', async () => {
  await page.getByText('合作云商', { exact: true }).click()
  await press(page, '新增云商授权')
  await page.getByText('请选择云商', { exact: true }).click()
  const merchants = page.getByRole('option')
  await merchants.nth(2).waitFor()
  // The texts are noted before the choice; choosing the third must not move it to the top or
  // reorder the others.
  const offered = await merchants.allInnerTexts()
  await merchants.nth(2).click()
  // The comparison waits until the choice is visible, since the order could change just then.
  await page.getByRole('option', { selected: true }).waitFor()
  expect(await merchants.allInnerTexts()).toEqual(offered)
})

test('what a colleague has emptied in an account stays empty, and one that tells nothing of itself can be saved', async () => {
  // The earlier tests left another account on the second page.
  await enter()
  const [bare, whole] = ['13520000000', '13520000212']
  const form = (page: Page) => page.getByRole('dialog', { name: '编辑' })
  const edit = (page: Page, account: string) => press(row(page, account), '编辑')
  // Saves the open form and returns what was sent, which shows more than the page does. The wait
  // for the request begins before the press.
  const save = async (page: Page) => {
    const sent = page.waitForRequest(/editOperation/)
    await press(form(page), '确认')
    await told(page, '编辑成功')
    await form(page).waitFor({ state: 'hidden' })
    return (await sent).postDataJSON() as unknown
  }
  // Both open the same account before either saves, so the owner's form still holds the old
  // introduction when the administrator empties it.
  for (const someone of [owner, page]) {
    await menu(someone, '运营号')
    await edit(someone, whole)
  }
  await form(page).getByPlaceholder('请输入简介').fill('')
  await save(page)
  // Now they leave out what is empty, and of every other account also what may be missing.
  await workbench.services.vary('selectOperation')
  await form(owner).getByPlaceholder('请输入昵称').fill('江畔楼盘号')
  // The owner changed just the nickname. What is sent must carry the emptied introduction, not the
  // one their form was opened with.
  expect(await save(owner)).toMatchObject({ realName: '江畔楼盘号', mark: '' })

  await edit(owner, bare)
  await form(owner).getByPlaceholder('请输入昵称').fill('云边楼盘号')
  // This account states nothing about itself, yet a value for `sex` is sent along so that saving
  // succeeds.
  expect(await save(owner)).toMatchObject({ realName: '云边楼盘号', sex: 3 })
  // Ends the varied answers, which would otherwise last beyond this test.
  await workbench.services.free()
})
