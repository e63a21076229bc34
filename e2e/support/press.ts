import type { Locator, Page } from 'playwright-core'

/** Presses the button of that name, on a page or within a part of it. */
export const press = (place: Page | Locator, name: string) => place.getByRole('button', { name, exact: true }).click()
