import type { Page } from 'playwright-core'
import { press } from './press'
import { chooseRole } from './signIn'
import type { Workbench } from './workbench'

/** Signs in as far as the choice of a role, from where a computer can be rented, and asks for one. */
export async function askForComputer(page: Page, account: string, role: string) {
  await chooseRole(page, account, role)
  await press(page, '云电脑登录')
}

/** The window of a rented machine, as soon as it shows a picture. */
export async function played(workbench: Workbench, route: 'HMYGame' | 'HMYGamePC') {
  const machine = await workbench.window(`${route}?`)
  await machine.locator('canvas').waitFor()
  return machine
}

/** Gives the machine back, which closes its window. */
export async function quit(computer: Page) {
  await press(computer, '退出')
  await press(computer, '退出')
  await press(computer, '确定')
}
