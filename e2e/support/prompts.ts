import type { Page } from 'playwright-core'
import { expect } from 'vitest'

/** Waits until the workbench has told that in passing. */
export const told = (page: Page, text: string) => page.getByRole('alert').filter({ hasText: text }).first().waitFor()

/** Says yes to what the workbench asks before it goes on. */
export const agree = (page: Page) =>
  page.getByRole('dialog', { name: '提示' }).getByRole('button', { name: '确定' }).click()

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
