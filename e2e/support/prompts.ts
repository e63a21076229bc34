import type { Page } from 'playwright-core'

/** Waits until the workbench has told that in passing. */
export const told = (page: Page, text: string) => page.getByRole('alert').filter({ hasText: text }).first().waitFor()

/** Says yes to what the workbench asks before it goes on. */
export const agree = (page: Page) =>
  page.getByRole('dialog', { name: '提示' }).getByRole('button', { name: '确定' }).click()
