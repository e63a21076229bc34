/*
 * Checks which version of a product is chosen when the id asked for is known, unknown or missing,
 * or the list is empty.
 */
import { expect, test } from 'vitest'
import type { ProductSku } from '#contract/records/product'
import { versionAskedFor } from './productSight'

test('the version that was asked for is chosen, be its id a number or text, else the first', () => {
  const versions = [{ id: 7 }, { id: 8 }] as ProductSku[]
  expect([8, '8', 9, undefined].map((id) => versionAskedFor(versions, id)?.id)).toEqual([8, 8, 7, 7])
  expect(versionAskedFor([], 8)).toBeUndefined()
})
