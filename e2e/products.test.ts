import { copyFileSync, mkdtempSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import type { Page } from 'playwright-core'
import { afterAll, beforeAll, expect, test } from 'vitest'
import { press } from './support/press'
import { agree, told } from './support/prompts'
import { signIn } from './support/signIn'
import { openWindow, type Workbench } from './support/workbench'

let workbench: Workbench
let page: Page

const workbooks = join(import.meta.dirname, '../renderer/admin/products/import/workbooks')
const folder = mkdtempSync(join(tmpdir(), 'workbooks-'))
const workbook = join(folder, 'list.xlsx')
const menu = (name: string) => page.getByRole('complementary').getByText(name, { exact: true }).click()
const row = (name: string) => page.getByRole('row').filter({ hasText: name }).first()

beforeAll(async () => {
  ;({ workbench, page } = await openWindow())
  await signIn(page, '13800000004', '品牌商管理员')
})
afterAll(async () => {
  await workbench?.close()
  rmSync(folder, { recursive: true })
})

test('a factory imports its own workbook, with its corrections also after a lost answer', async () => {
  await menu('产品导入')
  await press(page, '预览整理结果')
  await told(page, '请先选择Excel文件')
  const input = page.locator('input[accept=".xls,.xlsx"]')
  const list = '品名,W*D*H,价格\n边柜,1200*400*850,1280\n,1400*400*850,1480'
  await input.setInputFiles({ name: 'list.xls', mimeType: '', buffer: Buffer.from(list) })
  await press(page, '预览整理结果')
  await page.getByText('第3行没有产品名称，未导入').waitFor()
  await press(page, '取消')
  copyFileSync(join(workbooks, 'tiles.xlsx'), workbook)
  await input.setInputFiles(workbook)
  await press(page, '预览整理结果')
  await row('鱼肚白大板').waitFor()
  await press(page, '取消')
  // The factory saves it anew, in another program.
  copyFileSync(join(workbooks, 'furniture.xlsx'), workbook)
  const chooser = page.waitForEvent('filechooser')
  await press(page, '预览整理结果')
  await (await chooser).setFiles(workbook)
  await press(page, '预览整理结果')
  await told(page, '成功加载 Sheet，自动识别表头在第 3 行')
  await expect.poll(() => row('MY-2').innerText()).toMatch(/藤编边柜[^]*1380[^]*140\*80\*60/)
  await press(page, '编辑映射')
  const drawer = page.getByRole('dialog', { name: '编辑映射' })
  await drawer.locator('.el-select', { has: page.getByLabel('品牌') }).click()
  await page.getByRole('option', { name: '规格型号' }).last().click()
  await press(page, '应用新映射')
  await told(page, '映射已更新，预览表格已刷新')
  await menu('AI产品列表')
  const question = page.getByRole('dialog', { name: '提示' }).filter({ hasText: '确认放弃填写的内容吗?' })
  await question.getByRole('button', { name: '取消' }).click()

  await page.route(/saveDraft/, (route) => route.abort(), { times: 1 })
  await press(page, '导入草稿箱')
  await page.getByText('没有收到保存结果').waitFor()
  await press(page, '[继续导入]')
  await expect.poll(() => page.getByRole('row', { name: '品牌' }).first().innerText()).toContain('规格型号')
  await workbench.services.hold('brandMemberProductSaveDraft')
  await press(page, '导入草稿箱')
  await page.keyboard.press('Enter')
  await workbench.services.free()
  await page.getByText('已导入至草稿箱，3条成功，0条失败').waitFor()
})

test('a draft is completed, gets its picture and is published', async () => {
  await press(page, '[查看草稿箱]')
  const desk = page.getByRole('row').filter({ hasText: '黑胡桃书桌' })
  await desk.locator('.el-checkbox').click()
  await press(page, '批量入库')
  await told(page, '第3行产品信息不完善')
  await desk.getByRole('button', { name: '编辑' }).click()
  const price = page.getByPlaceholder('请填写金额').first()
  await price.fill('-5')
  await press(page, '提交更新')
  await told(page, '标红处填写的不是有效数字')
  await price.fill('1,680元')
  await press(page, '提交更新')
  await told(page, '保存成功')

  await row('1680').getByRole('button', { name: '更新产品图' }).click()
  const pictures = page.getByRole('dialog', { name: /更新产品图/ })
  const drawn = await page.screenshot({ clip: { x: 0, y: 0, width: 80, height: 80 } })
  await pictures.locator('input[type=file]').setInputFiles({ name: '正面.png', mimeType: 'image/png', buffer: drawn })
  await pictures.getByText('主图', { exact: true }).waitFor()
  await expect.poll(() => pictures.locator('img').first().getAttribute('src')).toMatch(/^http/)
  await press(page, '确认')
  await told(page, '更新成功')

  await row('1680').locator('.el-checkbox').click()
  await press(page, '批量入库')
  await agree(page)
  await told(page, '入库成功')
  await row('黑胡桃书桌').getByText('1680').waitFor()

  await row('黑胡桃书桌').getByRole('button', { name: '编辑' }).click()
  await page.getByPlaceholder('请填写产品名称').fill('')
  await press(page, '提交更新')
  await page.locator('.el-form-item__error').getByText('请填写产品名称').waitFor()
})
