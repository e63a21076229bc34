/*
 * Follows one show flat through its life: a designer creates and submits it, an administrator of
 * the organisation sends it back, the designer submits it again, and it passes and stands on the
 * market. The tests share one page and depend on their order, as each finds the flat in the state
 * the one before left it in. Changing sides means signing in again with another account on that
 * page. The last test stands apart and checks what happens when the organisation cannot be asked.
 */
import type { Locator, Page } from 'playwright-core'
import { afterAll, beforeAll, expect, test } from 'vitest'
import { press } from './support/press'
import { agree, told } from './support/prompts'
import { signIn } from './support/signIn'
import { openWindow, type Workbench } from './support/workbench'

let workbench: Workbench
let page: Page

/**
 * The thread through all tests: cards and rows are found by this name, so it has to differ from
 * those of other flats.
 */
const name = '杭州云栖里听雨样板间'
const tab = (name: string) => page.getByRole('tab', { name, exact: true }).click()
const card = () => page.getByRole('article').filter({ has: page.getByRole('heading', { name, exact: true }) })
const open = () => page.getByRole('button', { name: `查看${name}`, exact: true }).click()
const row = () => page.getByRole('row').filter({ hasText: name })

async function signInTo(account: string, role: string) {
  await signIn(page, account, role)
  await page.getByRole('complementary').getByText('楼盘样板间', { exact: true }).click()
}
async function choose(field: string, option: string) {
  await page.getByRole('combobox', { name: field }).click()
  await page.getByRole('option', { name: option, exact: true }).click()
}
/**
 * Sets the file on the input inside the button, so no native file dialog opens.
 */
const pick = (button: string, file: Parameters<Locator['setInputFiles']>[0]) =>
  page.getByRole('button', { name: button }).locator('input').setInputFiles(file)

/**
 * Signs in as the administrator and leaves that account signed in, so whatever follows in a test
 * is done by the administrator.
 */
async function review(decision: string) {
  await signInTo('13800000003', '设计企业管理员')
  await row().getByRole('button', { name: '详情' }).click()
  await press(page, '审核')
  await press(page, decision)
}

beforeAll(async () => {
  ;({ workbench, page } = await openWindow())
  await signInTo('13800000001', '设计师')
})
// The `?.` covers a start that failed and left no workbench behind.
afterAll(() => workbench?.close())

test('a designer creates a show flat and goes on typing while its film is uploaded', async () => {
  await press(page, '创建数字板房')
  // Sent empty first, which has to be refused with a notice and leave the form open for the steps
  // below.
  await press(page, '确定创建')
  await told(page, '请填写完整信息')

  await pick('上传图片', 'static/256x256.png')
  await page.getByRole('img', { name: '图片', exact: true }).waitFor()
  await choose('楼盘', '云栖里')
  await choose('户型', 'B户型')
  await tab('项目相册')
  // 200,000 zero bytes are enough to upload; nothing here plays the film.
  await pick('上传图片/视频', { name: 'tour.mp4', mimeType: 'video/mp4', buffer: Buffer.alloc(200_000) })
  await page.getByLabel('名称').fill(name)
  await page.getByLabel('风格').fill('侘寂')
  // Awaited only after the fields are filled in, since typing has to be possible while the upload
  // runs.
  await page.getByRole('button', { name: '播放tour.mp4' }).waitFor()

  // The form waits while collaborators are picked, and comes back whole.
  await tab('协作组')
  await press(page, '添加协作人员')
  // Tries to leave by the side menu in the middle of picking. Cancelling the question has to keep
  // the choice of collaborators open, and the form behind it.
  await page.getByRole('complementary').getByText('我的项目', { exact: true }).click()
  await page.getByText('确认放弃填写的内容吗?').waitFor()
  await press(page, '取消')
  await page.getByText('张安然的工作室').first().click()
  await press(page, '确定加入(1)')
  await page.getByText('真实姓名：张安然').waitFor()
  await press(page, '确定创建')
  await told(page, '操作成功')
  await expect.poll(() => card().count()).toBe(1)
})

test('its organisation sends it back', async () => {
  await open()
  await press(page, '提交审核')
  await agree(page)
  // What was done leads to the list that holds it now.
  await row().getByText('审核中').waitFor()

  await review('驳回')
  await told(page, '项目已驳回')
  await expect.poll(() => row().getByText('已驳回').count()).toBe(1)
})

test('the designer works on it again and sends it once more', async () => {
  await signInTo('13800000001', '设计师')
  await card().getByText('已驳回').waitFor()
  await open()
  await press(page, '再次提审')
  await agree(page)
  await expect.poll(() => row().getByText('审核中').count()).toBe(1)
})

test('once it has passed it stands on the market: projects begin with it, nobody changes it', async () => {
  await review('通过')
  await told(page, '项目已通过')
  await tab('楼盘数字板房')
  // Still the administrator from `review`: a project can be begun from a flat that somebody else
  // made, and takes over its name.
  await card().getByRole('button', { name: '创建项目' }).click()
  const begun = page.getByRole('dialog', { name: '创建项目' })
  await expect.poll(() => begun.getByLabel('项目名称').inputValue()).toBe(name)
  await begun.getByRole('button', { name: '取消' }).click()

  await page.getByRole('complementary').getByText('楼盘样板间', { exact: true }).click()
  await tab('楼盘数字板房')
  await open()
  // On the market the flat opens for reading only: its fields are locked and there is no button to
  // update it.
  await expect.poll(() => page.getByLabel('名称').isDisabled()).toBe(true)
  expect(await page.getByRole('button', { name: '更新' }).count()).toBe(0)
})

test('who reviews show flats is asked again after a failure, and not taken for somebody who does not', async () => {
  await signIn(page, '13800000003', '设计企业管理员')
  // Set after the sign-in and before the section is opened, so that the failure meets the question
  // who reviews, and the retry has to get the true answer.
  await workbench.services.fail('getDesignerOrg')
  await page.getByRole('complementary').getByText('楼盘样板间', { exact: true }).click()
  await press(page, '重试')
  await expect.poll(() => page.getByRole('tab', { name: '数字板房审核' }).count()).toBe(1)
})
