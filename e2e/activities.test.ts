/*
 * Two workbenches, the second opened beside the first, sign in with two accounts of the same role
 * and edit the same activities. The tests make them collide: one page publishes or takes down what
 * the other still has open in its form, and the other's next save must be refused without losing
 * what was typed there. Both tests share the two pages and run in order, so the second one begins
 * by closing what the first left open.
 */
import type { Page } from 'playwright-core'
import { afterAll, beforeAll, expect, test } from 'vitest'
import { press } from './support/press'
import { agree, closeAll, told } from './support/prompts'
import { signIn } from './support/signIn'
import { openWorkbench, type Workbench } from './support/workbench'

let counter: Workbench
let office: Workbench
let first: Page
let second: Page

async function enter(workbench: Workbench, account: string) {
  const page = await workbench.mainWindow()
  await signIn(page, account, '小店管理员')
  await page.getByRole('complementary').getByText('活动管理', { exact: true }).click()
  return page
}
beforeAll(async () => {
  counter = await openWorkbench()
  office = await openWorkbench({ beside: counter })
  ;[first, second] = await Promise.all([enter(counter, '13800000001'), enter(office, '13800000023')])
})
afterAll(async () => {
  await office?.close()
  await counter?.close()
})

const row = (page: Page, name: string) => page.getByRole('row').filter({ hasText: name }).first()
const name = (page: Page) => page.getByPlaceholder('请输入活动名称')
const address = (page: Page) => page.getByPlaceholder('请输入详细地址')
const drafts = (page: Page) => page.getByRole('tab', { name: '草稿箱' }).click()

test('a copied activity is written by two, published, and finds its guests', async () => {
  // Only the row's text after its first '标题' is compared, so whatever stands ahead of that word
  // doesn't count as a change.
  const original = async () => (await row(first, '第五期').innerText()).split('标题')[1]
  // What can be pressed in a row comes after its texts.
  await row(first, '第五期').getByRole('button', { name: '复制' }).waitFor()
  const before = await original()
  await press(row(first, '第五期'), '复制')
  await name(first).fill('窗边读书会')
  // Just one save is cut off. The page can't know whether it was carried out, so it says so, and
  // the second press has to be confirmed.
  await first.route(/campaign\/save/, (route) => route.abort(), { times: 1 })
  await press(first, '保存到草稿箱')
  await told(first, '没有收到结果，可能已经完成，请查看后再操作')
  await press(first, '保存到草稿箱')
  await agree(first)
  await told(first, '已保存到草稿箱')

  await drafts(second)
  // Both forms are opened before either page publishes, so the first one keeps holding the state
  // of a draft.
  for (const page of [first, second]) await press(row(page, '窗边读书会'), '编辑')
  await address(second).fill('奔竞大道 1 号')
  await press(second.getByRole('dialog', { name: '编辑活动' }), '发布')
  await told(second, '活动发布成功')

  // It can't go back into the drafts, and what the other one typed is still there.
  await name(first).fill('窗边读书会（亲子场）')
  await press(first, '保存到草稿箱')
  await told(first, '该活动当前状态不能进行此操作')
  await press(first.getByRole('dialog', { name: '编辑活动' }), '发布')
  await told(first, '活动发布成功')
  const published = row(first, '窗边读书会（亲子场）')
  // The address was typed in the other window alone: publishing from the older form must not wipe
  // it out.
  await published.getByText('奔竞大道 1 号').waitFor()
  await expect.poll(original).toBe(before)

  // Each poll searches again, so that sign-ups arriving after the list was loaded are counted. The
  // pattern used with it refuses a count of 0.
  const guests = async () => {
    await press(first, '搜索')
    return published.innerText()
  }
  await expect.poll(guests, { interval: 1000 }).toMatch(/报名数：[1-9]/)
  await press(published, '查看')
  await first.getByRole('dialog', { name: '查看报名列表' }).getByText('书瑶').first().waitFor()
})

test('what a colleague takes down while it is being edited is kept as a draft', async () => {
  await closeAll(first)
  await second.getByRole('tab', { name: '已发布' }).click()
  await press(row(second, '第四期'), '编辑')
  await name(second).fill('第四期（改期）')
  await press(row(first, '第四期'), '下架')
  await agree(first)
  await told(first, '已下架')
  await press(second.getByRole('dialog', { name: '编辑活动' }), '保存')
  await told(second, '该活动当前状态不能进行此操作')
  await press(second, '保存到草稿箱')
  await told(second, '已保存到草稿箱')
  // `row` narrows to the first match, so this is 0 or 1, and the poll waits for the renamed draft
  // to appear.
  await expect.poll(() => row(second, '第四期（改期）').count()).toBe(1)
})
