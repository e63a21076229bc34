/*
 * Takes people through the door of the application: a newcomer registers and signs in by SMS code,
 * and a member changes name, picture and password. Both tests use one page, and the second signs
 * in afresh with an account of its own. SMS codes are read from what the test services print.
 */
import { readFileSync } from 'node:fs'
import type { Page } from 'playwright-core'
import { afterAll, beforeAll, expect, test } from 'vitest'
import { press } from './support/press'
import { readGreetings, told } from './support/prompts'
import { signIn } from './support/signIn'
import { openWindow, type Workbench } from './support/workbench'

let workbench: Workbench
let page: Page

const fill = (field: string, value: string) => page.getByPlaceholder(field).fill(value)

async function askForCode() {
  // Listening starts before the button is pressed, since the code could otherwise be printed
  // before anybody waits for it.
  const code = workbench.services.prints(/^SMS code for \d+: (\d+)/)
  await press(page, '发送短信验证码')
  await fill('请输入手机验证码', await code)
}

beforeAll(async () => {
  ;({ workbench, page } = await openWindow())
  await readGreetings(page)
})
afterAll(() => workbench?.close())

test('who is not known yet registers, signs in by SMS and is made known to messaging', async () => {
  await fill('输入您的账号', '13912345678')
  await fill('输入您的密码', 'anything')
  await page.keyboard.press('Enter')
  await page.getByRole('dialog').getByRole('button', { name: '立即注册' }).click()
  // The number typed at the sign-in is carried over into the registration.
  expect(await page.getByPlaceholder('输入您的手机号').inputValue()).toBe('13912345678')
  await fill('输入您的姓名', '叶知秋')
  await askForCode()
  await press(page, '注册')

  await page.getByText('注册成功').waitFor()
  // The code used for registering is not used again: signing in asks for another.
  await askForCode()
  await page.getByText(/^\d+秒后重新获取$/).waitFor()
  await page.keyboard.press('Enter')
  // The role that is marked is taken by the same key.
  await page.getByRole('button', { name: '本地登录' }).waitFor()
  await page.keyboard.press('Enter')
  await page.getByText('融云补偿成功，正在登陆').waitFor()
  await expect.poll(() => new URL(page.url()).hash).toBe('#/home/home')
})

test('a new name and picture show at once in the title bar, and a new password wants a new sign-in', async () => {
  await signIn(page, '13800000002', '个人会员')
  const own = page.getByTitle('个人中心')
  await own.click()
  await page.getByLabel('昵称').fill('知秋')
  const picture = page.locator('input[type=file]')
  // Named and typed as a JPEG, but its bytes are plain text, so it cannot be shown and has to be
  // turned down.
  await picture.setInputFiles({ name: 'notes.jpg', mimeType: 'image/jpeg', buffer: Buffer.from('notes') })
  await told(page, '图片无法显示，请重新选择')
  const content = readFileSync('static/256x256.png')
  await picture.setInputFiles({ name: 'saved.jfif', mimeType: 'image/jpeg', buffer: content })
  // Matches any picture whose address contains the file's name, first in the form and after saving
  // in the title bar.
  const chosen = '[src*="saved.jfif"]'
  await page.locator(`main ${chosen}`).waitFor()
  await press(page, '保存')
  await own.getByText('知秋 /').waitFor()
  await own.locator(chosen).waitFor()

  await press(page, '工作台')
  await press(page, '设置')
  await press(page, '文件管理')
  await fill('请输入新密码', 'qiu2027')
  await press(page, '提交')
  await press(page, '确定')
  await fill('输入您的账号', '13800000002')
  // The stored sign-in has to be gone as well, or the old one would outlive the password.
  expect(await page.evaluate(() => localStorage.getItem('AuthoriZation'))).toBeNull()
  await fill('输入您的密码', 'qiu2027')
  await page.keyboard.press('Enter')
  await page.getByRole('button', { name: '本地登录' }).waitFor()
})
