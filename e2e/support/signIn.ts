import type { Page } from 'playwright-core'

/** Password of the accounts that the local services know after a fresh start. */
const password = 'lanxu123'

/** Signs in to a role of an account, as on a computer that was used before and is strong enough for projects. */
export async function signIn(page: Page, account: string, role: string) {
  // Unread notices show themselves as soon as they have arrived, over whatever is about to be clicked.
  await page.addLocatorHandler(
    page.getByRole('button', { name: '关闭通知' }),
    (close) => close.dispatchEvent('click'),
    { times: 1 },
  )
  await page.evaluate(() => {
    Object.assign(localStorage, { isFirstEntry: 'true', isFirstLogin: 'false', isHighEndGPU: 'true' })
    location.hash = '/login'
    location.reload()
  })
  await page.getByPlaceholder('输入您的账号').fill(account)
  await page.getByPlaceholder('输入您的密码').fill(password)
  await page.getByRole('button', { name: '登录', exact: true }).click()
  await page.getByRole('button', { name: role }).first().click()
  await page.getByRole('button', { name: /^(本地)?登录$/ }).click()
  await page.getByRole('button', { name: '工作台' }).click()
}
