import type { Page } from 'playwright-core'
import { press } from './press'

/** Makes an order link with the button of that name, and gives its number. */
export async function makeLink(page: Page, button: string) {
  const made = page.waitForResponse(/addFindProductShareRecord/)
  await press(page, button)
  return ((await (await made).json()) as { data: number }).data
}

/** What the page behind the code of an order link shows to a customer, or does for one. */
export async function openLink({ services }: { services: { origin: string } }, id: number, choice?: 'order' | 'pay') {
  const address = `${services.origin}/mobile/subPackages/product_order/order?id=${id}`
  const page = await (await fetch(address)).text()
  if (!choice) return page
  // The form says which sum the customer has seen.
  const price = /name="price" value="([^"]+)"/.exec(page)?.[1] ?? ''
  return (await fetch(address, { method: 'POST', body: new URLSearchParams({ choice, price }) })).text()
}
