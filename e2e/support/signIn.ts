import type { Page } from 'playwright-core'

/** Password of the accounts that the local services know after a fresh start. */
const password = 'lanxu123'

/** Signs in to one role of an account and opens the workbench; whoever was signed in is signed out. */
export async function signIn(page: Page, account: string, role: string) {
  const button = (name: string) => page.getByRole('button', { name, exact: true })
  const leave = button('退出登录')
  const field = page.getByPlaceholder('输入您的账号')

  await leave.or(field).or(button('我知道了')).first().waitFor()
  if (await leave.isVisible()) await leave.click()
  else if (!(await field.isVisible())) await button('我知道了').click()
  if (!(await field.isVisible())) await button('确定').click()

  await field.fill(account)
  await page.getByPlaceholder('输入您的密码').fill(password)
  await button('登录').click()
  await page.getByRole('button', { name: role }).first().click()
  await page.getByRole('button', { name: /^(本地)?登录$/ }).click()
}
