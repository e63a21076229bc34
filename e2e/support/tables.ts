import type { Page } from 'playwright-core'

/** Waits until a search or a filter has been answered: until then a table keeps the rows that it had. */
export const onlyRowsWith = (page: Page, text: string) =>
  page
    .getByRole('row')
    .filter({ has: page.getByRole('cell'), hasNotText: text })
    .first()
    .waitFor({ state: 'detached' })
