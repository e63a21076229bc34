import type { Page } from 'playwright-core'

/** Password of the accounts that the local services know after a fresh start. */
const password = 'lanxu123'

/** Signs in to a role of an account, as on a computer that was used before and is strong enough for projects. */
export async function signIn(page: Page, account: string, role: string) {
  await page.evaluate(() => {
    Object.assign(localStorage, { isFirstEntry: 'true', isFirstLogin: 'false', isHighEndGPU: 'true' })
    location.hash = '/login'
    location.reload()
  })
  await page.getByPlaceholder('输入您的账号').fill(account)
  await page.getByPlaceholder('输入您的密码').fill(password)
  await page.getByRole('button', { name: '登录', exact: true }).click()
  await page.getByRole('button', { name: role }).first().click()
  // They come among all that the home page asks for.
  const notices = page.waitForResponse(/message\/page/)
  await page.getByRole('button', { name: /^(本地)?登录$/ }).click()
  // Unread notices show themselves, over what is about to be clicked.
  const { data } = (await (await notices).json()) as { data: { total: number | string } }
  if (Number(data.total)) await page.getByRole('button', { name: '关闭通知' }).click()
  await page.getByRole('button', { name: '工作台' }).click()
}
