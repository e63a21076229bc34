/*
 * Follows one piece of goods from a supplier's draft through refusal, a second audit and approval
 * into the public library, then checks library entries, brands and attachments. A single window
 * changes hands between supplier, manager and designer, and the goods are recognised by one name
 * that the first test gives them. The first four tests therefore depend on each other in order,
 * and the two after them go on as the designer who signed in last. Replies of the services are
 * refused or dropped on purpose where a form has to survive that.
 */
import { truncate, writeFile } from 'node:fs/promises'
import { join } from 'node:path'
import type { Page } from 'playwright-core'
import { afterAll, beforeAll, expect, test } from 'vitest'
import { press } from './support/press'
import { told } from './support/prompts'
import { signIn } from './support/signIn'
import { onlyRowsWith } from './support/tables'
import { openWindow, type Workbench } from './support/workbench'

let workbench: Workbench
let page: Page
const name = '木语 奶油风 云朵单椅 试用款'

/**
 * A string matches any part of the label, so 待发布 also finds the tab once a number in brackets
 * follows it.
 */
const tab = (name: string | RegExp) => page.getByRole('tab', { name }).click()
const row = (text = name) => page.getByRole('row').filter({ hasText: text }).first()
const dialog = (name: string) => page.getByRole('dialog', { name })

/** Picks a file of a name and size for a field. */
async function pick(label: string, name: string, bytes: number) {
  const file = join(workbench.folder, name)
  await writeFile(file, '')
  // Truncating to a greater length fills the file with zeros, so one of more than 50 MB needs no
  // such buffer in memory.
  await truncate(file, bytes)
  await page.getByLabel(label).locator('input[type=file]').setInputFiles(file)
}

/**
 * open is declared further down, which works because it is used only when a test calls this.
 */
const asSupplier = () => signIn(page, '13800000004', '品牌商管理员').then(() => open('我的上传'))
const asManager = () => signIn(page, '13800000008', '平台管理员').then(() => open('素材审核'))
const open = (entry: string) => page.getByRole('complementary').getByText(entry, { exact: true }).click()

async function search(place: string, words = name) {
  await page.getByPlaceholder(place).fill(words)
  await page.getByPlaceholder(place).press('Enter')
  // Waits for the answer to the search, so that ticking row 1 afterwards does not hit a row of the
  // former list.
  await onlyRowsWith(page, words)
  await row(words).waitFor()
}

/** As a picture that was copied from elsewhere. */
const pastePicture = (bytes: number) =>
  page.evaluate((bytes) => {
    // This part runs in the page, which cannot reach the test's variables, so the size is handed
    // over as an argument. The event carries its own data and leaves the system's clipboard alone.
    const clipboardData = new DataTransfer()
    clipboardData.items.add(new File([new Uint8Array(bytes)], 'copied.png', { type: 'image/png' }))
    document.dispatchEvent(new ClipboardEvent('paste', { clipboardData }))
  }, bytes)

beforeAll(async () => {
  ;({ workbench, page } = await openWindow())
})
afterAll(() => workbench?.close())

test('a supplier edits a draft, whose form refuses files of a wrong kind or size, and sends it to the audit', async () => {
  await asSupplier()
  await tab('待发布')
  // The number in brackets appears once the tab's count is known.
  await page.getByRole('tab', { name: /待发布\(\d+\)/ }).waitFor()
  await page.getByRole('button', { name: '编辑', exact: true }).first().click()
  // Other libraries, another brand: the one before is taken away.
  for (const _ of ['off', 'on']) await page.getByText('公共库', { exact: true }).last().click()
  await press(page, '关联品牌')
  await press(dialog('关联品牌'), '关联木语')
  await page.getByPlaceholder('请输入', { exact: true }).fill(name)
  // Each file breaks one rule only: this one is small but of a wrong kind, the next is an MP4 one
  // byte above 52,428,800. Neither is taken, and the draft is sent without them.
  await pick('上传视频', 'film.wmv', 100)
  await told(page, '只能上传 MP4、FLV 文件')
  await pick('上传视频', 'film.mp4', 50 * 1024 * 1024 + 1)
  await told(page, '文件大小不能超过 50MB')
  await page.locator('footer').getByRole('button', { name: '发布', exact: true }).click()
  await told(page, '操作成功')
  await tab('审核中')
  await expect.poll(() => row().isVisible()).toBe(true)
})

test('a manager sends it back with a reason and a pasted picture', async () => {
  await asManager()
  await search('搜索商品编号或者商品名称')
  await row().getByRole('button', { name: '审核', exact: true }).click()
  await press(dialog('详情'), '驳回')
  const refusal = dialog('驳回原因')
  await press(refusal, '确 定')
  await refusal.getByText('请输入驳回原因').waitFor()
  await refusal.getByRole('textbox').fill('贴图太暗，请重新渲染')
  // Exactly 2,097,152 bytes: a picture of just 2 MB is already refused.
  await pastePicture(2 * 1024 * 1024)
  await told(page, '上传图片大小不能超过 2MB!')
  await pastePicture(2000)
  // Until it is stored, its own copy is shown.
  await refusal.locator('figure img[src^=http]').waitFor()
  await press(refusal, '确 定')
  await told(page, '操作成功')
  await dialog('详情').waitFor({ state: 'hidden' })
  await tab('已驳回')
  await expect.poll(() => row().isVisible()).toBe(true)
})

test('the supplier reads why, and hands it in again together with others', async () => {
  await asSupplier()
  await tab('待发布')
  await page.getByText('贴图太暗，请重新渲染').waitFor()
  // With force, Playwright does not wait until the box itself is visible and can be hit.
  await page.getByLabel('选择第 1 行').check({ force: true })
  await page.getByLabel('选择第 2 行').check({ force: true })
  await press(page, '批量发布')
  await press(dialog('提示'), '确定')
  await told(page, '操作成功')
  // Holds only if the refused goods were among the two rows ticked, so they have to stand at the
  // top of the drafts.
  await expect.poll(() => row().count()).toBe(0)
})

test('what has passed is in the public library at once', async () => {
  await asManager()
  await search('搜索商品编号或者商品名称')
  await page.getByLabel('选择第 1 行').check({ force: true })
  await press(page, '批量通过')
  await press(dialog('审核'), '确认')
  await told(page, '操作成功')
  await signIn(page, '13800000001', '设计师')
  await open('公共库')
  await page.getByPlaceholder('输入绘境ID、关键词、图片进行搜索').fill(name)
  await page.getByPlaceholder('输入绘境ID、关键词、图片进行搜索').press('Enter')
  await expect.poll(() => page.getByRole('button', { name }).count()).toBe(1)
})

test('goods that a list has put into the district library keep their category', async () => {
  await open('我的上传')
  await tab('已发布')
  await tab('商圈库')
  // A click waits until the rows of this tab are there.
  await page.locator('.el-switch').first().click()
  await press(dialog('确认上架'), '确定')
  await told(page, '操作成功')
  await page.getByRole('button', { name: '编辑', exact: true }).first().click()
  // The field shows the category as a path, so its beginning is enough to tell that it was not
  // lost.
  await expect.poll(() => page.getByLabel('平台分类').first().inputValue()).toMatch(/^材质 \//)
})

test('a designer creates the brands that drafts need, for one and for several at once', async () => {
  // Works wherever 关联品牌 can be pressed, in the dialog for several goods as well as in the form for
  // one.
  async function createBrand(name: string) {
    await press(page, '关联品牌')
    await press(dialog('关联品牌'), '创建品牌')
    await page.getByPlaceholder('请输入品牌名称').fill(`${name} `)
    // The path is relative to the working directory, so the tests must be started where static
    // lies.
    await page.getByLabel('上传logo').locator('input[type=file]').setInputFiles('static/256x256.png')
    await press(dialog('创建品牌'), '保存')
    await expect.poll(() => page.getByText(name, { exact: true }).isVisible()).toBe(true)
  }
  await open('我的上传')
  await tab('待发布')
  await page.getByRole('tab', { name: /待发布\(\d+\)/ }).waitFor()
  await page.getByLabel('选择第 1 行').check({ force: true })
  await press(page, '批量编辑')
  await dialog('批量编辑').getByLabel('平台分类').click()
  // Each click opens the next level of the menu, so the order runs from the widest category to the
  // narrowest.
  for (const category of ['材质', '瓷砖', '木纹砖'])
    await page.getByRole('menuitem', { name: category, exact: true }).click()
  await createBrand('春枝')
  // The check of a name may break once there is such a brand.
  await workbench.services.refuse('storeBrandCheck')
  await press(dialog('批量编辑'), '确定')
  await told(page, '操作成功')
  await row('春枝').waitFor()
  // Lifted before another brand is created, since that needs the check again.
  await workbench.services.free()

  await page.getByRole('button', { name: '编辑', exact: true }).first().click()
  await createBrand('新枝')
})

test('the attachments of goods stay when their list is saved once more', async () => {
  await asManager()
  await tab('已通过')
  const files = dialog('素材附件').getByRole('list', { name: '附件' }).getByRole('listitem')
  const show = () => page.getByRole('button', { name: '添加附件信息' }).first().click()
  await show()
  // Reading all texts does not wait for anything, and would give an empty list if the dialog were
  // still loading.
  await files.first().waitFor()
  const before = await files.allInnerTexts()
  // The reply is dropped, so the same list is sent twice. The second saving must neither double
  // the attachments nor remove them.
  await workbench.services.lose('saveGoodsFiles')
  await press(dialog('素材附件'), '确定')
  await told(page, '没有收到结果')
  await workbench.services.free()
  await press(dialog('素材附件'), '确定')
  await told(page, '添加成功')
  await show()
  await expect.poll(() => files.allInnerTexts()).toEqual(before)
})
