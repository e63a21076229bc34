import type { Page } from 'playwright-core'
import { press } from './press'

/** Password of the accounts that the local services know after a fresh start. */
const password = 'lanxu123'

/** Chooses a role of an account, as on a computer that was used before and is strong enough for projects. */
export async function chooseRole(page: Page, account: string, role: string) {
  await page.evaluate(() => {
    Object.assign(localStorage, { isFirstEntry: 'true', isFirstLogin: 'false', isHighEndGPU: 'true' })
    // The page that is left doesn't notice, and shows no form that would be gone once it is filled in.
    history.replaceState(null, '', '#/login')
    // What it still had to do can't lead elsewhere any more.
    Object.assign(history, { pushState() {}, replaceState() {} })
  })
  await page.reload({ waitUntil: 'commit' })
  await page.getByPlaceholder('输入您的账号').fill(account)
  await page.getByPlaceholder('输入您的密码').fill(password)
  await press(page, '登录')
  await page.getByRole('button', { name: role }).first().click()
}

/** Signs in to a role of an account, and goes to work. */
export async function signIn(page: Page, account: string, role: string) {
  await chooseRole(page, account, role)
  // They come among all that the home page asks for.
  const notices = page.waitForResponse(/message\/page/)
  await page.getByRole('button', { name: /^(本地)?登录$/ }).click()
  // Unread notices show themselves, over what is about to be clicked.
  const { data } = (await (await notices).json()) as { data: { total: number | string } }
  if (Number(data.total)) {
    await press(page, '关闭通知')
    // While it fades, others would take it for one that has just come.
    await page.getByRole('button', { name: '关闭通知' }).waitFor({ state: 'detached' })
  }
  await press(page, '工作台')
}
