/*
 * Takes a project through its life in one window: it is created, found, renamed, opened in the
 * companion client, copied, closed, and finally another is delivered to a second user. The tests
 * build on each other and must run in order, as the project typed in as 林间小屋 is called 林间大屋 from
 * the editing test on. Failures of the services are switched on through the workbench just before
 * the press that should meet them. Requests and events are listened for before the action that
 * causes them, so that none is missed.
 */
import { writeFile } from 'node:fs/promises'
import { join } from 'node:path'
import type { Page } from 'playwright-core'
import { afterAll, beforeAll, expect, test } from 'vitest'
import type { Project } from '#contract/records/project'
import { hearStarts, installCompanion, launcher } from './support/companion'
import { press } from './support/press'
import { agree, told } from './support/prompts'
import { signIn } from './support/signIn'
import { openWindow, type Workbench } from './support/workbench'

let workbench: Workbench
let page: Page

const designer = '13800000001'
const choose = (tab: string) => page.getByRole('tab', { name: tab, exact: true }).click()
const menu = (entry: string) => page.getByRole('complementary').getByText(entry, { exact: true }).click()
/**
 * The heading must match exactly, so 林间大屋 does not also find its copy 林间大屋-副本.
 */
const card = (name: string) =>
  page.getByRole('article').filter({ has: page.getByRole('heading', { name, exact: true }) })
const open = (name: string) => page.getByRole('button', { name: `查看${name}`, exact: true }).click()

async function find(words: string) {
  await page.getByPlaceholder('搜索项目编号、项目名称').fill(words)
  await press(page, '搜索')
}

beforeAll(async () => {
  ;({ workbench, page } = await openWindow())
  await signIn(page, designer, '设计师')
  await menu('我的项目')
  await page.getByRole('button', { name: '创建项目' }).waitFor()
})
afterAll(() => workbench?.close())

test('a list of several pages grows while it is scrolled, up to its end', async () => {
  // An address ending in getOwnProjectsPage?page=3 gives '3'. Every other address falls back to
  // '1', which is in the set from the start, so unrelated requests add nothing.
  const pageOf = (address: string) => /getOwnProjectsPage.*page=(\d+)/.exec(address)?.[1] ?? '1'
  const pages = new Set(['1'])
  page.on('request', (request) => pages.add(pageOf(request.url())))
  // Wheel events go to whatever lies under the mouse, so it has to rest on the list first.
  await page.getByRole('article').first().hover()
  // A tall window asks for more than the first page by itself.
  const before = new Set(pages)
  const further = page.waitForResponse((answer) => !before.has(pageOf(answer.url())))
  await page.mouse.wheel(0, 5000)
  const { data } = (await (await further).json()) as { data: { list: Project[] } }
  // The new page begins where the user is; they are not taken to its end.
  await page.getByText(data.list[0]!.code).waitFor({ state: 'attached' })

  const end = page.getByText('没有更多了')
  // The loop has no limit of its own: if the end never shows, the time limit of the test stops it.
  // The short pause gives each scroll time to ask for its page.
  while (!(await end.isVisible())) {
    await page.mouse.wheel(0, 2000)
    await page.waitForTimeout(100)
  }
  expect(pages).toContain('4')
})

test('a project whose creation is refused or fails can be sent again as it was typed', async () => {
  await press(page, '创建项目')
  const dialog = page.getByRole('dialog', { name: '创建项目' })
  await press(page, '确认创建')
  await dialog.getByText('请输入', { exact: true }).waitFor()
  await dialog.getByPlaceholder('请输入', { exact: true }).fill('林间小屋')

  await workbench.services.refuse('publishProject')
  await press(page, '确认创建')
  await told(page, '服务拒绝了这次操作')
  // Nothing lifts this failure before the third press, which must succeed, so the test relies on
  // its meeting one call only.
  await workbench.services.fail('publishProject')
  await press(page, '确认创建')
  await told(page, '没有收到结果')

  await press(page, '确认创建')
  await agree(page)
  await told(page, '创建项目成功')
  // One card, not more: neither of the two failed tries may have left a project behind. The name
  // was typed once, so the dialog must have kept it through both.
  await expect.poll(() => card('林间小屋').count()).toBe(1)
})

test('a project is found by its name and its number in the list of its state', async () => {
  await find('林间')
  await expect.poll(() => page.getByRole('article').count()).toBe(1)
  // Reading text needs a single match, so the card may hold only one paragraph, the number.
  const number = await card('林间小屋').locator('p').innerText()
  await find(number)
  await card('林间小屋').waitFor()
  await choose('已结案')
  await page.getByText('暂无项目').waitFor()
  await choose('实施中')
  await card('林间小屋').waitFor()
})

test('its details are changed, and its remarks written', async () => {
  await open('林间小屋')
  await press(page, '编辑')
  const dialog = page.getByRole('dialog', { name: '编辑项目' })
  await dialog.getByPlaceholder('请输入', { exact: true }).fill('林间大屋')
  await press(page, '确认编辑')
  await page.getByRole('heading', { name: '林间大屋' }).waitFor()

  await choose('项目备注')
  await press(page, '编辑项目备注')
  await page.getByRole('dialog').getByPlaceholder('请输入').fill('朝南的窗')
  await workbench.services.fail('updateProjectSelf')
  // An earlier failure may still be told.
  const broken = page.waitForEvent('requestfailed')
  await press(page, '保存')
  // The second press must not come before the first request has really broken. The remark is not
  // typed again and has to be still in the dialog.
  await broken
  await press(page, '保存')
  await expect.poll(() => page.getByRole('tabpanel').innerText()).toContain('朝南的窗')
})

test('it opens in the companion client with a launch id, once the client is installed', async () => {
  await press(page, '打开项目')
  await page.getByText('首次使用，请点击页面右上角，下载并安装绘境软件').waitFor()
  await agree(page)

  const client = join(workbench.folder, 'client')
  // This function runs in Electron's main process, where app is available, and not in the page.
  const userData = await workbench.application.evaluate(({ app }) => app.getPath('userData'))
  await installCompanion(client)
  // Written while the application is running and without a restart, so the file has to be read
  // when the button is pressed.
  await writeFile(join(userData, 'companion.json'), JSON.stringify({ '1.1': client }))
  const started = await hearStarts(workbench)
  await press(page, '打开项目')
  // Exactly one start is expected, with the launcher's path and a single argument such as open-42.
  await expect.poll(started).toEqual([[join(client, launcher), expect.stringMatching(/^open-\d+$/)]])
})

test('it is copied as a draft, the draft published, closed and deleted', async () => {
  await press(page, '复制')
  await agree(page)
  await open('林间大屋-副本')
  await press(page, '发布')
  await agree(page)
  // Publishing has to lead back to a list, from which the copy is opened again.
  await open('林间大屋-副本')
  await press(page, '申请结案')
  await agree(page)
  await choose('已结案')
  await open('林间大屋-副本')
  await press(page, '删除')
  await agree(page)
  // Nothing of the list can be seen before.
  await page.waitForURL(/designProject$/)
  await expect.poll(() => card('林间大屋-副本').count()).toBe(0)
})

test('the common assistant takes part in it', async () => {
  await signIn(page, '13800000010', '云助理')
  await menu('参与项目')
  await find('林间大屋')
  await expect.poll(() => page.getByRole('article').count()).toBe(1)
  const { x, y } = (await card('林间大屋').boundingBox())!
  const copy = page.locator('.dragged-picture')
  // The points are 100 pixels inside the card and 200 further on. The steps send moves in between,
  // as a hand would, and the picture must follow only until the button is released.
  await page.mouse.move(x + 100, y + 100)
  await page.mouse.down()
  await page.mouse.move(x + 300, y + 300, { steps: 3 })
  await copy.waitFor()
  await page.mouse.up()
  await copy.waitFor({ state: 'detached' })

  await open('林间大屋')
  // The anchors keep longer labels such as 编辑项目备注 out. Of the six actions listed, someone who only
  // takes part may see two.
  const actions = page.getByRole('button', { name: /^(发布|编辑|删除|复制|申请结案|返回)$/ })
  await expect.poll(() => actions.allTextContents()).toEqual(['编辑', '返回'])
})

test('a project made for somebody else becomes theirs when it is delivered', async () => {
  await signIn(page, designer, '设计师')
  await menu('交付项目')
  // The filter accepts a status that is 0 or absent. The check on the body below then insists that
  // 0 was really sent and not dropped as an empty value.
  const asked = page.waitForRequest((call) => /DeliveryProjectsPage/.test(call.url()) && !call.postDataJSON().status)
  await choose('待交付')
  expect((await asked).postDataJSON()).toMatchObject({ status: 0, deliveryStatus: 0 })
  // The new one shows, whichever list was open.
  await choose('已交付(副本)')
  await page.getByRole('button', { name: '创建交付项目' }).first().click()
  const dialog = page.getByRole('dialog', { name: '创建项目' })
  // Typed key by key, so that the box sees input as from a keyboard and offers its options.
  await dialog.getByRole('combobox').first().pressSequentially('周明远')
  await page.getByRole('option', { name: /个人会员/ }).click()
  await dialog.getByPlaceholder('请输入', { exact: true }).fill('明远的家')
  await press(page, '确认创建')

  await open('明远的家')
  await press(page, '交付')
  await page.getByText('接收方：周明远').waitFor()
  await agree(page)
  // Whoever made the project keeps it under this tab, while the recipient finds it below among
  // their own projects and can open it.
  await choose('已交付(副本)')
  await card('明远的家').waitFor()

  await signIn(page, '13800000002', '个人会员')
  await menu('我的项目')
  await expect.poll(() => card('明远的家').getByRole('button').allTextContents()).toContain('打开项目')
})
