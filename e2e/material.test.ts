/*
 * Buys goods and schemes in the app and follows what comes of them: files in the folder of the
 * companion client, a started client, a new project. Native dialogs and the shell are replaced in
 * the main process, so that choices are answered at once and opened paths are collected in a list
 * that the tests read. All tests share one window and one account, and purchases last from one to
 * the next. The last test counts on this: the table that it takes for bought is the one that the
 * first test paid for.
 */
import { readFile } from 'node:fs/promises'
import { dirname, join } from 'node:path'
import type { Page } from 'playwright-core'
import { afterAll, beforeAll, expect, test } from 'vitest'
import type { GoodsCard } from '#contract/records/goods'
import { hearStarts, installCompanion, launcher } from './support/companion'
import { press } from './support/press'
import { told } from './support/prompts'
import { signIn } from './support/signIn'
import { openWorkbench, type Workbench } from './support/workbench'

let workbench: Workbench
let page: Page
let client: string
let picture: string

const answer = async (path: string) => (await fetch(`${workbench.services.origin}${path}`)).json() as Promise<unknown>

/** Goods of the public library that have to be paid for, the dearest first. */
async function paidGoods(category: string) {
  const query = new URLSearchParams({ publicLibrary: '1', isPay: 'true', sort: 'price', keyword: category })
  const { result } = (await answer(`/buyer/goods/goods/es?${query}`)) as { result: { records: GoodsCard[] } }
  return result.records
}

/**
 * Searching by id narrows the list down before the card is pressed by its name. The heading is
 * awaited so that callers act on the detail page, not on the list.
 */
async function openGoods(tab: string, { id, goodsName }: GoodsCard) {
  await press(page, '工作台')
  await page.getByRole('complementary').getByText('公共库', { exact: true }).click()
  await page.getByText(tab, { exact: true }).first().click()
  await page.getByPlaceholder('输入绘境ID、关键词、图片进行搜索').fill(id)
  await press(page, '搜索')
  await press(page, goodsName)
  await page.getByRole('heading', { name: goodsName }).waitFor()
}

beforeAll(async () => {
  workbench = await openWorkbench()
  client = join(workbench.folder, 'client')
  picture = join(workbench.folder, '原图.svg')
  await installCompanion(client)
  // This function runs in the main process and cannot see the variables around it, so both paths
  // are handed over as an argument. Playwright cannot operate native dialogs, which is why they
  // must be replaced before anything opens one.
  await workbench.application.evaluate(
    ({ dialog, shell }, [client, filePath]) => {
      dialog.showOpenDialog = () => Promise.resolve({ canceled: false, filePaths: [client] })
      dialog.showSaveDialog = () => Promise.resolve({ canceled: false, filePath })
      globalThis.shown = []
      shell.showItemInFolder = (path) => void globalThis.shown.push(path)
      shell.openPath = (path) => {
        globalThis.shown.push(path)
        return Promise.resolve('')
      }
    },
    [client, picture] as const,
  )
  page = await workbench.mainWindow()
  await signIn(page, '13800000001', '设计师')
  // The replaced dialog answers this with the client folder, so the companion must have been
  // installed there before.
  await page.evaluate(() => window.desktop.request('choose-companion-folder', { version: '1.1' }))
})
afterAll(() => workbench?.close())

test('files of paid goods come with the purchase, and are shown in the folder of the companion client', async () => {
  const [table] = await paidGoods('茶几')
  // Wherever they are found.
  await page.getByTitle('首页').click()
  await page.getByText('请输入搜索内容').click()
  await page.getByPlaceholder('输入关键词、图片、素材ID').fill(table!.id)
  await page.keyboard.press('Enter')
  await page.getByRole('button', { name: `查看${table!.goodsName}` }).click()
  const file = page.getByRole('list', { name: '素材附件' }).getByRole('listitem').first()
  await press(file, '下载')
  await page.getByText('请先购买素材,再下载附件').waitFor()
  // The dialog is closed and opened anew before the answer comes.
  await workbench.services.hold('buyOption')
  const sent = page.waitForRequest(/buyOption/)
  await press(page, '确认支付')
  // Escape may come only when the purchase is on its way. Closed sooner, the dialog might never
  // have sent it.
  await sent
  await page.keyboard.press('Escape')
  await press(file, '下载')
  // The dialog is a new one, yet its button must still show the purchase that the former one
  // began.
  await page.locator('.is-loading').filter({ hasText: '确认支付' }).waitFor()
  await workbench.services.free()
  await told(page, '购买成功')
  await expect.poll(() => page.getByRole('button', { name: '立即购买' }).count()).toBe(0)

  await press(file, '下载')
  await press(page, '确 定')
  await press(file, '打开文件')
  const shown = () => workbench.application.evaluate(() => globalThis.shown)
  // The name of the file is the first line of the entry's text: "a.zip" from "a.zip" with a size
  // below it. The list must hold this one path and nothing else.
  await expect.poll(shown).toEqual([join(client, 'VT/Download', (await file.innerText()).split('\n')[0]!)])

  await page.getByRole('button', { name: '放大第1张图片' }).hover()
  await press(page, '下载原图')
  // The check below puts the last path shown and its parent into one list, so both the folder
  // itself and the picture within it are accepted.
  await press(page, '打开下载文件夹')
  // On a Mac, a file in its folder is shown.
  await expect
    .poll(async () => [(await shown()).at(-1)!].flatMap((path) => [path, dirname(path)]))
    .toContain(workbench.folder)
  // Until the file has been written, reading it fails. The catch turns that into text that does
  // not match, and the poll goes on.
  await expect.poll(() => readFile(picture, 'utf8').catch(() => '')).toContain('<svg')

  await press(page, '下载到项目')
  await told(page, '素材加入项目成功')
})

test('a scheme that the balance is too small for is bought after a recharge, and becomes a project', async () => {
  // Both cost ¥199.00, and paying for the first leaves too little for the second.
  const [first, second] = await paidGoods('方案')
  await openGoods('百变筑映', first!)
  await press(page, '立即购买 ¥199.00')
  await press(page, '确认支付')
  await told(page, '购买成功')

  await openGoods('百变筑映', second!)
  // Listening begins before the preview is pressed, so that the start is not missed. Exactly one
  // is expected, with an argument such as "open-17".
  const started = await hearStarts(workbench)
  await press(page, '预览方案')
  await expect.poll(started).toEqual([[join(client, launcher), expect.stringMatching(/^open-\d+$/)]])
  await press(page, '立即购买 ¥199.00')
  await page.getByText('余额不足').waitFor()
  const ordered = page.waitForResponse(/recharge\/pc\/routine/)
  await page.getByText('余额不足').getByRole('button', { name: '充值' }).click()
  const { data } = (await (await ordered).json()) as { data: { codeUrl: string } }
  // As the page does that the code leads to.
  await fetch(data.codeUrl, { method: 'POST', body: new URLSearchParams({ choice: 'pay' }) })
  await told(page, '充值成功')
  await press(page, '确认支付')
  await press(page, '创建项目')
  await told(page, '创建成功')
  await page.getByText(second!.goodsName).first().waitFor()
})

test('goods like those that cost nothing are paid for where everybody finds them', async () => {
  // The dearest table was bought in the first test, so the second one is opened here.
  const [bought, table] = await paidGoods('茶几')
  const searched = page.waitForResponse(/goods\/es\?/)
  await page.evaluate(
    (query) => (location.hash = `#/chat/goodsDetail?${query}`),
    `skuId=${table!.id}&goodsId=${table!.goodsId}&es_libraryType=enterpriseLibrary`,
  )
  // Hovering waits for the heading, and it also puts the mouse over the page, where the wheel
  // further down takes effect.
  await page.getByRole('heading', { name: table!.goodsName }).hover()
  expect(await page.getByRole('button', { name: '立即购买' }).count()).toBe(0)
  const { result } = (await (await searched).json()) as { result: { records: GoodsCard[] } }
  // A price of 0 or none is passed over, and so is the table bought earlier, which would no longer
  // offer a purchase.
  const { goodsName: name } = result.records.find(({ id, price }) => price && id !== bought!.id)!
  const alike = page.getByRole('button', { name, exact: true })
  // Each try scrolls 400 pixels further before it counts, until the card has been drawn.
  await expect.poll(async () => (await page.mouse.wheel(0, 400), alike.count())).toBe(1)
  await alike.click()
  await page.getByRole('button', { name: '立即购买' }).waitFor()
})
