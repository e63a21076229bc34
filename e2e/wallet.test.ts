/*
 * Follows money and its papers through two applications that run side by side, one for the
 * platform's operator and one for a designer. The second is opened beside the first, so what one
 * side does can be looked up on the other: the operator approves and writes an invoice, and the
 * designer downloads it. The pages are shared by the tests and stay signed in from one to the
 * next. The last test signs the designer's page in to another account, so tests that need the
 * first account have to come before it.
 */
import { readXlsx } from 'hucre/xlsx'
import { readFile } from 'node:fs/promises'
import { join } from 'node:path'
import type { Page } from 'playwright-core'
import { afterAll, beforeAll, expect, test } from 'vitest'
import { press } from './support/press'
import { agree, told } from './support/prompts'
import { signIn } from './support/signIn'
import { openWorkbench, type Workbench } from './support/workbench'

let office: Workbench
let studio: Workbench
let operator: Page
let designer: Page

async function enter(workbench: Workbench, account: string, role: string) {
  const page = await workbench.mainWindow()
  await signIn(page, account, role)
  return page
}
beforeAll(async () => {
  office = await openWorkbench()
  // Needs the first workbench, so the two can't be opened at once; the sign-ins after it can.
  studio = await openWorkbench({ beside: office })
  ;[operator, designer] = await Promise.all([
    enter(office, '13800000008', '平台管理员'),
    enter(studio, '13800000001', '设计师'),
  ])
})
afterAll(async () => {
  // Either may be unset when the setup failed half way, and the one opened beside the other is
  // closed first.
  await studio?.close()
  await office?.close()
})

async function menu(page: Page, name: string) {
  await press(page, '工作台')
  await page.getByRole('complementary').getByText(name, { exact: true }).click()
}
/**
 * Row 0 holds the headings.
 */
const first = (page: Page) => page.getByRole('row').nth(1)

/**
 * Answers the system's save dialog, which a page can't operate, with a path in the workbench's
 * folder. It has to be called before the button that saves, and the answer holds until the next
 * call replaces it.
 */
async function savesTo(workbench: Workbench, name: string) {
  const file = join(workbench.folder, name)
  await workbench.application.evaluate(({ dialog }, filePath) => {
    dialog.showSaveDialog = () => Promise.resolve({ canceled: false, filePath })
  }, file)
  return file
}

test('what a designer has paid for is dragged into the project, and stands in an order', async () => {
  await menu(designer, '已购素材')
  const picture = designer.getByRole('article').locator('img').first()
  // Listening starts before the drag, or the request could have passed already.
  const adding = designer.waitForRequest(/addDesignMaterial/)
  await picture.dragTo(designer.getByRole('complementary', { name: '当前项目' }))
  const { dmName } = (await adding).postDataJSON() as { dmName: string }
  expect(dmName).toMatch(/^¥0\|/)
  await told(designer, '素材加入项目成功')

  await press(designer, '查看数字资产订单>')
  await press(first(designer), '详情')
  const order = designer.getByRole('dialog', { name: '订单详情' })
  // The order shows the name without its prefix: "¥0|沙发" is looked for as "沙发".
  await press(order, dmName.slice('¥0|'.length))
  await designer.waitForURL(/goodsDetail\?skuId=\d+/)
})

test('the platform approves an invoice, exports it and writes it, and its buyer saves it', async () => {
  await menu(designer, '我的发票')
  // All others are gone once only these are shown.
  await designer.getByRole('cell', { name: '已完成' }).first().waitFor()
  await designer.getByRole('tab', { name: '待审核' }).click()
  // This proves something because a finished invoice was seen before. On a list still loading it
  // would pass at once, and the first row might be the wrong one.
  await designer.getByRole('cell', { name: '已完成' }).first().waitFor({ state: 'detached' })
  const waiting = first(designer)
  await waiting.getByText('待审核').waitFor()
  // Buyer, amount and time are read here to find the same invoice in the operator's table and
  // later among the finished ones.
  const buyer = await waiting.getByRole('cell').nth(1).innerText()
  const amount = await waiting.getByRole('cell').nth(2).innerText()
  const time = await waiting.getByRole('cell').nth(5).innerText()
  expect(await designer.getByRole('button', { name: '审核', exact: true }).count()).toBe(0)

  // A locator is looked up anew at each use, so this one finds the invoice under whichever tab the
  // operator has open.
  const same = operator.getByRole('row').filter({ hasText: amount }).filter({ hasText: time })
  await menu(operator, '数字资产发票')
  await operator.getByPlaceholder('请输入开票编号/发票抬头').fill(buyer)
  await operator.getByRole('tab', { name: '待审核' }).click()
  await press(same, '审核')
  const dialog = operator.getByRole('dialog', { name: '发票信息' })
  // A refusal without a reason is turned down and leaves the dialog open, so the approval can
  // follow in it.
  await press(dialog, '确认驳回')
  await dialog.getByText('请输入驳回原因', { exact: true }).waitFor()
  await press(dialog, '通过')
  await agree(operator)
  await told(operator, '审核通过')

  await operator.getByRole('tab', { name: '已通过(待开票)' }).click()
  await same.getByRole('checkbox').press(' ')
  const file = await savesTo(office, 'invoices.xlsx')
  await press(operator, '导出选中（1）')
  await told(operator, '下载成功')
  const { sheets } = await readXlsx(await readFile(file))
  // The headings are dropped. A list of exactly one amount shows that the ticked row alone was
  // exported, and as a number: "120.00" on the page has to be 120 in the sheet.
  expect(sheets[0]!.rows.slice(1).map((row) => row[4])).toEqual([Number(amount)])

  await press(same, '上传发票')
  const upload = operator.getByRole('dialog', { name: '上传发票' })
  const buffer = Buffer.from('an invoice')
  await upload.locator('input[type=file]').setInputFiles({ name: '发票.pdf', mimeType: 'application/pdf', buffer })
  await upload.getByRole('img', { name: '已上传' }).waitFor()
  // Without an answer, the record tells that it has them.
  await office.services.lose('updateInvoice')
  await press(upload, '确定')
  await told(operator, '上传成功')

  await designer.getByRole('tab', { name: '已完成' }).click()
  const written = designer.getByRole('row').filter({ hasText: amount }).filter({ hasText: time })
  const saved = await savesTo(studio, 'invoice.pdf')
  await press(written, '下载')
  // The file may not be there yet, which reads as empty and leads to another attempt.
  await expect.poll(() => readFile(saved, 'utf8').catch(() => '')).toBe('an invoice')
})

test('a recharge shows in the wallet at once, and an organisation chooses whom it pays for', async () => {
  await signIn(designer, '13800000003', '设计企业管理员')
  await menu(designer, '我的钱包')
  const figure = () => designer.getByText('我的余额').locator('..').getByRole('strong').innerText()
  // Waits for a figure such as "12.50" before it is turned into a number.
  await expect.poll(figure).toMatch(/^\d+\.\d\d$/)
  const before = Number(await figure())
  await designer.getByRole('tab', { name: '充值明细' }).click()
  /** Pays the code that comes when that button is pressed. */
  async function ordered(button: string | RegExp) {
    // Listens before the click, so a quick answer isn't missed.
    const answer = designer.waitForResponse(/recharge\/pc\/routine/)
    await designer.getByRole('button', { name: button, exact: true }).click()
    const { data } = (await (await answer).json()) as { data: { codeUrl: string } }
    // Gives the payment as a function instead of paying at once, so that two codes can be open
    // together and be paid in a chosen order.
    return () => fetch(data.codeUrl, { method: 'POST', body: new URLSearchParams({ choice: 'pay' }) })
  }
  const payOne = await ordered('充值')
  const payMore = await ordered(/^10\s*元/)
  // A code that was scanned before another amount was chosen.
  await payOne()
  await told(designer, '充值成功')
  await designer.getByText('二维码已失效').waitFor()
  await payMore()
  await press(designer, '返回')
  // Both payments count, 1 and 10: from 5.00 the wallet goes to 16.00. `toFixed` gives the two
  // decimals that the page shows and hides rounding errors of the sum.
  await expect.poll(figure).toBe((before + 11).toFixed(2))
  await first(designer).getByText('+10.00元').waitFor()

  await designer.getByRole('tab', { name: '企业代付设置' }).click()
  const members = () => designer.getByRole('row').count()
  // The headings count as a row, so more than 1 means that members have loaded. Taken earlier, the
  // number to compare with would be too low.
  await expect.poll(members).toBeGreaterThan(1)
  const paidFor = await members()
  await press(designer, '添加企业代付成员')
  await designer.getByRole('dialog').getByRole('button', { name: '选择' }).first().click()
  await told(designer, '添加成功')
  await expect.poll(members).toBe(paidFor + 1)
  await press(first(designer), '移除')
  await agree(designer)
  await told(designer, '移除成功')
  await expect.poll(members).toBe(paidFor)
})
