/*
 * Measures the sign-in on one shared window: the size of the scripts its form needs, then the way
 * from the chosen role to the home page. The tests depend on their order, as the first dismisses
 * the opening dialogs and leaves the form that the second fills in.
 */
import { gzipSync } from 'node:zlib'
import type { Page } from 'playwright-core'
import { afterAll, beforeAll, expect, test } from 'vitest'
import { press } from '../support/press'
import { openWorkbench, type Workbench } from '../support/workbench'
import { figure, median } from './figures'

let workbench: Workbench
let page: Page

beforeAll(async () => {
  workbench = await openWorkbench()
  page = await workbench.mainWindow()
})
// Without a workbench, when the start failed, there is nothing to close.
afterAll(() => workbench?.close())

test('script that is loaded up to the sign-in form', async () => {
  await press(page, '我知道了')
  await press(page, '确定')
  await page.waitForURL(/#\/login$/)
  // A new document starts with no resource entries, so scripts that the screens before the form
  // had loaded are not counted.
  await page.reload()
  await page.getByPlaceholder('输入您的密码').waitFor()
  const scripts = await page.evaluate(async () => {
    const loaded = performance.getEntriesByType('resource').map(({ name }) => name)
    const files = loaded.filter((name) => /assets\/.*\.js$/.test(name))
    return Promise.all(files.map(async (file) => (await fetch(file)).text()))
  })
  expect(scripts.length).toBeGreaterThan(0)
  // Each script is compressed by itself, as it would be sent, and the sizes are added.
  const size = scripts.reduce((sum, script) => sum + gzipSync(script).length, 0)
  figure('Script up to the sign-in form, compressed', size / 1024, 'KB', 150)
})

test('from the chosen role to the home page with its menu', async () => {
  const times: number[] = []
  for (let run = 0; run < 7; run++) {
    await page.getByPlaceholder('输入您的账号').fill('13800000002')
    await page.getByPlaceholder('输入您的密码').fill('lanxu123')
    await press(page, '登录')
    await page.getByText('玩家').click()
    times.push(
      await page.evaluate(async () => {
        const button = [...document.querySelectorAll('button')].find(({ innerText }) => innerText.includes('本地登录'))
        const started = performance.now()
        // Clicked within the page, so the clock leaves out the way from the test process.
        button?.click()
        while (!document.querySelector('aside nav section')) await new Promise(requestAnimationFrame)
        return performance.now() - started
      }),
    )
    expect(page.url()).toMatch(/#\/home\/home$/)
    // The notice is dismissed in the first run and not expected later.
    if (!run) await press(page, '我知道了')
    // Signing out brings back the form for the next run.
    await press(page, '退出登录')
    await press(page, '确定')
  }
  figure('From the chosen role to the home page with its menu', median(times), 'ms', 500)
})
