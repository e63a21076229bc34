/*
 * Three tests share one window, and each signs in with the role it needs, so none relies on who
 * was signed in before. They work the way a person does, through the side menu, forms and prompts,
 * and judge by messages, rows and field values. What one screen stores is checked where it has its
 * effect: a class in the form for goods, a licence in the company's details, a change of role in
 * the back office's window.
 */
import type { Page } from 'playwright-core'
import { afterAll, beforeAll, expect, test } from 'vitest'
import { press } from './support/press'
import { agree, told } from './support/prompts'
import { signIn } from './support/signIn'
import { openWindow, type Workbench } from './support/workbench'

let workbench: Workbench
let page: Page

const open = (entry: string) => page.getByRole('complementary').getByText(entry, { exact: true }).click()
const row = (name: string) => page.getByRole('row').filter({ hasText: name }).first()

beforeAll(async () => {
  ;({ workbench, page } = await openWindow())
})
afterAll(() => workbench?.close())

/** The classes that the form of a brand's goods offers, the top ones first. */
async function offered() {
  await open('我的上传')
  await page.getByRole('tab', { name: '待发布' }).click()
  // The number in brackets is awaited before the first entry is opened for editing.
  await page.getByRole('tab', { name: /待发布\(\d+\)/ }).waitFor()
  await page.getByRole('button', { name: '编辑', exact: true }).first().click()
  await press(page, '关联品牌')
  // The wait is set up before the press, as an answer that came earlier would be missed.
  const tags = page.waitForResponse(/getTagByBrandName/)
  await press(page.getByRole('dialog', { name: '关联品牌' }), '关联木语')
  await tags
  await page.locator('.el-form-item').filter({ hasText: '关联品牌企业分类' }).locator('.el-cascader').click()
  // A cascader shows one menu per level, and the first holds the top classes.
  const top = page.locator('.el-cascader-panel:visible .el-cascader-menu').first().getByRole('menuitem')
  await top.first().waitFor()
  const names = await top.allInnerTexts()
  await page.keyboard.press('Escape')
  // Another brand was chosen, and isn't saved.
  await open('标签管理')
  await press(page.getByRole('dialog', { name: '提示' }), '确认')
  // The caller goes on working with the rows of this screen, so it must be drawn again before the
  // names are returned.
  await row('经典系列').waitFor()
  return names.map((name) => name.trim())
}

test('a brand’s goods are sorted by the classes that its administrator keeps', async () => {
  await signIn(page, '13800000004', '品牌商管理员')
  await open('标签管理')
  await press(page, '添加分类')
  const first = page.getByRole('dialog', { name: '一级分类' })
  await first.getByPlaceholder('请输入一级分类名称').fill('山居系列')
  await first.locator('.el-select').click()
  await page.getByRole('option', { name: '木语' }).click()
  // One press for each character, so the number is raised by four. The form is later expected to
  // offer this class first.
  for (const _ of '1234') await press(first, '增加数值')
  await press(first, '确认')
  await told(page, '保存成功')
  await press(row('山居系列'), '添加二级分类')
  const second = page.getByRole('dialog', { name: '二级分类' })
  await second.getByPlaceholder('请输入二级分类名称').fill('石灯')
  await press(second, '确认')
  await row('石灯').waitFor()
  expect((await offered())[0]).toBe('山居系列')

  // The inner class goes before the one that contains it, and each is switched off before it is
  // deleted. Waiting for the row to vanish keeps the next step from acting on an outdated list.
  for (const name of ['石灯', '山居系列']) {
    await row(name).locator('.el-switch').click()
    await agree(page)
    await press(row(name), '删除')
    await agree(page)
    await row(name).waitFor({ state: 'detached' })
  }
  expect(await offered()).not.toContain('山居系列')
})

test('a shop is filled in from its licence, or by hand where that can’t be read, and learns what it should know', async () => {
  await signIn(page, '13800000001', '小店管理员')
  await open('企业信息')
  const name = page.getByPlaceholder('请输入企业名称')
  async function upload(file: string) {
    // A licence is expected to be there already, so it has to be removed before each upload.
    await press(page, '删除营业执照')
    await page.getByLabel('上传营业执照').locator('input').setInputFiles(file)
  }
  // Emptied first, so that a name found after the failed reading could only have come from that
  // reading.
  await name.fill('')
  await upload('static/tray.png')
  await told(page, '营业执照识别失败，请手动填写信息')
  expect(await name.inputValue()).toBe('')
  await upload('static/256x256.png')
  await told(page, '营业执照识别成功，信息已自动填写')
  expect(await name.inputValue()).toBe('拾光家居生活馆')
  expect(await page.getByPlaceholder('请填写详细地址').inputValue()).toBe('浙江省杭州市滨江区江南大道136号')
  await press(page, '保存')
  await told(page, '保存成功')

  // What a shop should know, and not what only brands should.
  await open('我的学习')
  await page.getByRole('tab', { name: '经营课堂' }).click()
  await press(page, '门店经营')
  // The previous lessons must be gone before the next press, which would otherwise meet a list
  // about to be replaced.
  await page.getByRole('button', { name: '客户沟通：从这里开始' }).waitFor({ state: 'detached' })
  await press(page, '门店经营：从这里开始')
  await page.getByRole('dialog', { name: '详情' }).getByRole('button', { name: '播放' }).waitFor()
  await page.keyboard.press('Escape')
  // `count` doesn't wait, so it is read only after a lesson has been opened and closed, when the
  // classes have long been drawn.
  expect(await page.getByRole('button', { name: '品牌推广' }).count()).toBe(0)

  // Coming back to the screen shows whether the name was really stored.
  await open('企业信息')
  await expect.poll(() => name.inputValue()).toBe('拾光家居生活馆')
})

test('the platform looks up whose a phone number is, and goes on to its back office', async () => {
  await signIn(page, '13800000008', '平台管理员')
  await open('账号查询')
  const phone = page.getByPlaceholder('请输入手机号')
  await phone.fill('13800000009')
  await press(page, '查询')
  // One phone number may belong to several accounts: two rows are expected here. The poll repeats
  // the reading until the answer is drawn.
  await expect.poll(() => page.getByRole('row').filter({ hasText: '小满' }).allInnerTexts()).toHaveLength(2)
  await phone.fill('13000000000')
  await press(page, '查询')
  await told(page, '未查询到相关账号信息')
  await open('后台系统')
  await press(page, '点击此处访问后台页面...')
  // The back office opens in a window of its own, found by a part of its address.
  const site = await workbench.window('/login?token=')
  await site.getByText('江澜（平台管理员），欢迎回来').waitFor()

  // Nobody stays signed in there who no longer works here.
  await press(page, '切换角色')
  await page.getByRole('dialog').getByText('云助理管理员').click()
  await press(page, '确认')
  // The window closes some time after the role has changed, hence the poll.
  await expect.poll(() => site.isClosed()).toBe(true)
})
