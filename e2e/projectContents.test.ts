/*
 * Drives one window through the tabs of a project, as users who sign in one after the other. The
 * tests share that page and the data behind it, so they have to run in order: the 17 attachments
 * kept by the first are counted again after a member was added and after the project was renamed.
 * Counts are polled, because a list fills only once its request is answered. The last two tests
 * start from the menu, with whoever is signed in by then.
 */
import type { Page } from 'playwright-core'
import { afterAll, beforeAll, expect, test } from 'vitest'
import { press } from './support/press'
import { agree, told } from './support/prompts'
import { signIn } from './support/signIn'
import { openWindow, type Workbench } from './support/workbench'

let workbench: Workbench
let page: Page

const tab = (name: string) => page.getByRole('tab', { name, exact: true }).click()
const menu = (entry: string) => page.getByRole('complementary').getByText(entry, { exact: true }).click()
const [project, code] = ['云栖里A户型现代简约', 'LX-110001']
/**
 * Playwright refuses to click when a locator matches several elements, hence first().
 */
const open = (name: string) =>
  page
    .getByRole('button', { name: `查看${name}`, exact: true })
    .first()
    .click()
const attached = () => page.getByRole('tabpanel').getByText(/^图纸\d/)
/**
 * The index keeps names apart when a kind repeats: with nine kinds given twice, dwg becomes
 * 图纸0.dwg and 图纸9.dwg. The type is left empty, so only the ending tells what a file is.
 */
const files = (kinds: string[]) =>
  kinds.map((kind, index) => ({ name: `图纸${index}.${kind}`, mimeType: '', buffer: Buffer.from(kind) }))

async function find(words: string) {
  await page.getByPlaceholder('搜索项目编号、项目名称').fill(words)
  await press(page, '搜索')
}

beforeAll(async () => {
  ;({ workbench, page } = await openWindow())
  await signIn(page, '13800000001', '设计师')
  await menu('我的项目')
  await find(code)
  await open(project)
})
afterAll(() => workbench?.close())

test('of twenty files uploaded at once, those that arrive are kept with the project', async () => {
  await tab('项目附件')
  await press(page, '添加附件')
  const dialog = page.getByRole('dialog', { name: '添加附件' })
  let calls = 0
  await page.route('**/api/uploadFile', (route) => {
    calls++
    // One line breaks, one upload never ends.
    if (calls === 1) return route.abort()
    // A route that is neither continued nor aborted leaves its request pending, which is the
    // upload that never ends.
    return calls === 2 ? undefined : route.continue()
  })
  const kinds = ['dwg', 'pdf', 'zip', 'skp', 'docx', 'xlsx', '3ds', 'fbx', 'png']
  await dialog.locator('input').setInputFiles(files([...kinds, ...kinds, 'JPG', 'txt']))
  await told(page, '不支持的文件类型: .txt')

  const rows = dialog.getByRole('listitem')
  const arrived = page.getByRole('img', { name: '已上传' })
  // Of 9 + 9 + 2 files the txt is refused before it is sent. Of the 19 others one breaks and one
  // hangs, which leaves 17. The JPG in capitals is among those accepted.
  await expect.poll(() => rows.filter({ has: arrived }).count()).toBe(17)
  expect(await rows.filter({ hasText: '上传失败' }).count()).toBe(1)
  // The hanging row is known by what it lacks: neither the mark of arrival nor the text of
  // failure. It is removed before the dialog is confirmed, while the failed row stays and must not
  // be stored.
  const running = rows.filter({ hasNot: arrived, hasNotText: '上传失败' })
  await running.getByRole('button', { name: /^删除/ }).click()
  await press(dialog, '确 定')
  await told(page, '操作成功')
  await expect.poll(() => attached().count()).toBe(17)
  await page.unroute('**/api/uploadFile')
})

test('a reference scheme is looked at beside its project, and deleted', async () => {
  await tab('参考方案')
  const schemes = page.getByRole('tabpanel').getByRole('article')
  await expect.poll(() => schemes.count()).toBe(3)
  await open(`${project} 参考方案1`)
  const drawer = page.getByRole('dialog', { name: '参考方案详情' })
  await drawer.getByRole('tab', { name: '项目备注' }).waitFor()
  await press(drawer, '删除')
  await agree(page)
  await expect.poll(() => schemes.count()).toBe(2)
})

test('whoever is added from the address book finds the project with its files', async () => {
  await tab('协作成员')
  await press(page, '添加成员')
  const book = page.getByRole('dialog', { name: '添加协作成员' })
  await book.getByPlaceholder('搜索联系人').fill('亦辰')
  await press(book, '搜索')
  await book.getByText('亦辰设计', { exact: true }).first().click()
  await book.getByRole('button', { name: /^确定加入/ }).click()
  await told(page, '添加成功')

  await signIn(page, '13800000003', '云助理')
  await menu('参与项目')
  await find(code)
  await open(project)
  await tab('项目附件')
  await expect.poll(() => attached().count()).toBe(17)
})

test('two people change it one after the other, and nothing that belongs to it is lost', async () => {
  // Still signed in as the added member, with the project open from the test before.
  await tab('项目备注')
  await press(page, '编辑项目备注')
  const drawer = page.getByRole('dialog', { name: '编辑项目备注' })
  await drawer.getByPlaceholder('请输入').fill('老人房朝南')
  await press(drawer, '保存')
  await told(page, '操作成功')

  await signIn(page, '13800000001', '设计师')
  await menu('我的项目')
  await find(code)
  await open(project)
  await press(page, '编辑')
  const dialog = page.getByRole('dialog', { name: '编辑项目' })
  // Without exact, a placeholder is matched by any part of it, so longer ones that contain 请输入
  // would match as well.
  await dialog.getByPlaceholder('请输入', { exact: true }).fill('云栖里的家')
  await press(dialog, '确认编辑')
  await page.getByText('云栖里的家', { exact: true }).first().waitFor()

  // A locator is looked up anew at each use, so this one serves whichever tab is open. The first
  // look needs no click on a tab: the panel shown after the edit has to list the member.
  const panel = page.getByRole('tabpanel')
  await panel.getByText('亦辰设计').first().waitFor()
  await tab('项目备注')
  await panel.getByText('老人房朝南').waitFor()
  await tab('项目附件')
  await expect.poll(() => attached().count()).toBe(17)
  // The const assertions make each pair a tuple. Otherwise name and count would both be typed as
  // string or number.
  for (const [name, count] of [['项目素材', 4] as const, ['项目相册', 3] as const]) {
    await tab(name)
    await expect.poll(() => panel.getByRole('figure').count()).toBe(count)
  }
})

test('a project is drafted in the workspace, changed with its files and published', async () => {
  await menu('项目列表')
  await press(page, '创建项目')
  await press(page, '保存草稿')
  // The empty draft must be refused first. This finds the message on the form, as getByText does
  // not look at placeholders.
  await page.getByText('请输入', { exact: true }).waitFor()
  await page.getByPlaceholder('请输入', { exact: true }).fill('山脚下的院子')
  await press(page, '保存草稿')
  await told(page, '操作成功')
  await open('山脚下的院子')
  await tab('项目附件')
  await page
    .getByRole('button', { name: '添加附件' })
    .locator('input')
    .setInputFiles(files(['pdf', 'dwg']))
  // Index 1 is the second of the two files, 图纸1.dwg.
  await page.getByRole('tabpanel').getByText('图纸1').waitFor()
  // Leaving with files that are not saved yet brings up a question. Cancelling it must keep the
  // form and its files, since publishing below stores both.
  await menu('项目广场')
  const question = page.getByRole('dialog', { name: '提示' })
  await question.getByText('确认放弃填写的内容吗?').waitFor()
  await press(question, '取消')
  await press(page, '发布项目')
  await open('山脚下的院子')
  await tab('项目附件')
  await expect.poll(() => attached().count()).toBe(2)
})

test('projects of all are found on the plaza by their kind', async () => {
  await menu('项目广场')
  const rows = page.getByRole('row')
  await expect.poll(() => rows.count()).toBeGreaterThan(5)
  await page.getByText('请选择项目类型').click()
  await page.getByRole('option', { name: '别墅' }).click()
  await press(page, '搜索')
  const kinds = async () =>
    new Set(
      await page
        .getByRole('row')
        .getByText(/^(别墅|LOFT|排屋|大平层)$/)
        .allTextContents(),
    )
  // Rows of the unfiltered list may still be there at first, so the set is read until one kind is
  // left. An empty table gives an empty set and does not pass.
  await expect.poll(kinds).toEqual(new Set(['别墅']))
})
