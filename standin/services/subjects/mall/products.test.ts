/*
 * Checks over HTTP that the filter for today starts at midnight and not 24 hours back. It dates
 * two shown products on either side of midnight and asks for the list.
 */
import { expect, test } from 'vitest'
import type { Product } from '#contract/records/product'
import type { Rows } from '#contract/records/rows'
import { servicesForTests } from '../../servicesForTests'
import { ask, signedIn } from '../../testClient'
import { timeText } from '../../times'

const services = servicesForTests()

test('what came today came after midnight', async () => {
  const { products } = services.world
  const { login } = await signedIn(services.url, '13800000001', 2)
  const midnight = new Date().setHours(0, 0, 0, 0)
  const [yesterday, today] = products.where(({ isShow }) => isShow === 1).map(({ id }) => id)
  // One product is set to midnight exactly, the others to a second before it, so `today` tests the
  // bound itself. The high limit below keeps paging from hiding a product.
  for (const product of products.all())
    products.change(product, { updateTime: timeText(new Date(midnight - (product.id === today ? 0 : 1000))) })
  const path = `${services.url}/api/front/allProducts?updateTime=1&page=1&limit=9999`
  const ids = (await ask<Rows<Product>>(path, 'GET', login)).data!.list.map(({ id }) => id)
  expect([ids.includes(today!), ids.includes(yesterday!)]).toEqual([true, false])
})
