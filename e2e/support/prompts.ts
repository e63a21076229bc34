import type { Page } from 'playwright-core'
import { expect } from 'vitest'
import { press } from './press'

/** Waits until the workbench has told that in passing. */
export const told = (page: Page, text: string) => page.getByRole('alert').filter({ hasText: text }).first().waitFor()

/** Says yes to what the workbench asks before it goes on. */
export const agree = (page: Page) =>
  page.getByRole('dialog', { name: '提示' }).getByRole('button', { name: '确定' }).click()

/** Reads the release notes and that somebody has to sign in. Either may lie over the other. */
export const readGreetings = (page: Page) => Promise.all([press(page, '我知道了'), press(page, '确定')])

/** Back to the page, whatever lies over it. */
export const closeAll = (page: Page) =>
  expect
    .poll(
      async () => {
        await page.keyboard.press('Escape')
        return page.getByRole('dialog').count()
      },
      { interval: 500 },
    )
    .toBe(0)
