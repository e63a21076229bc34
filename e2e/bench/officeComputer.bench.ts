/*
 * Opens screens, forms and tables on a page with a slowed processor, first as a shop's
 * administrator, then as a brand's. Times of first rows and of forms are gathered in two lists, of
 * which the slowest counts. Two tables are also scrolled by the wheel, for the longest task and
 * the rows built on the way.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { signIn } from '../support/signIn'
import { openWindow } from '../support/workbench'
import { figure } from './figures'
import { holdPhotographs, slowDown, timeUntil, wheelThrough } from './measures'

const menu = (page: Page, name: string) => page.getByRole('complementary').getByText(name, { exact: true })
const tableRow = 'main .list-table .items .row'

/** What people look at all day, and what is drawn there for each entry. */
const screens = {
  参与项目: 'main .project-card',
  公共库: 'main .goods-tile',
  批发商城: 'main .product-card',
  服务市场: 'main .service',
  笔记管理: tableRow,
}

test('lists with pictures and fields, screens and forms on an office computer', async () => {
  const { workbench, page } = await openWindow()
  await page.setViewportSize({ width: 1700, height: 960 })
  // Comes before slowDown, so the photographs are painted at full speed, and before the screens
  // that ask for pictures.
  await holdPhotographs(page, '**/pictures/**')
  await signIn(page, '13800000001', '小店管理员')
  // Slows the page after the first sign-in. The session stays attached, so the second user is
  // measured at the same speed.
  await slowDown(page)

  const rows: number[] = []
  for (const [name, first] of Object.entries(screens)) rows.push((await timeUntil(menu(page, name), first, '')).all)
  const forms = [(await timeUntil(page.getByRole('button', { name: '编辑' }).first(), '[contenteditable]', '')).all]
  await page.keyboard.press('Escape')
  // The button that opens the second form is on this screen.
  await menu(page, '我的项目').click()
  forms.push((await timeUntil(page.getByRole('button', { name: '创建项目' }), 'form .el-cascader', '')).all)
  await page.keyboard.press('Escape')

  await menu(page, '参与项目').click()
  await page.getByRole('button', { name: '查看云栖里A户型现代简约' }).click()
  rows.push((await timeUntil(page.getByRole('tab', { name: /项目购物车/ }), `${tableRow} input`, '')).all)
  const goods = await wheelThrough(page.getByRole('table'))

  await signIn(page, '13800000004', '品牌商管理员')
  rows.push((await timeUntil(menu(page, 'AI产品列表'), tableRow, '')).all)
  const products = await wheelThrough(page.getByRole('table'))
  await workbench.close()

  // Rows added during the scroll are counted, not those there at its start. Too few would mean
  // that the table was hardly scrolled.
  expect(goods.built).toBeGreaterThan(5)
  figure('first rows of a screen on an office computer, the slowest', Math.max(...rows), 'ms', 1000)
  figure('a form opened there, the slowest', Math.max(...forms), 'ms', 1500)
  figure("longest task there while a project's cart is scrolled", goods.longest, 'ms', 100)
  figure('rows built for that, for 20 goods', goods.built, 'rows', 30)
  figure('longest task there while a list of products is scrolled', products.longest, 'ms', 100)
  figure('rows built for that', products.built, 'rows', 30)
})
