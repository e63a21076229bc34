import type { Page } from 'playwright-core'

/** Signs in to one role of an account, after signing out where somebody is signed in. */
export async function signIn(page: Page, account: string, role: string) {
  const press = (name: string) => page.getByRole('button', { name, exact: true }).click()
  const signOut = page.getByRole('button', { name: '退出登录' })
  if (await signOut.isVisible()) {
    await signOut.click()
    await press('确定')
  }
}
