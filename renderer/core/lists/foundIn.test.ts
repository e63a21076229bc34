/*
 * Looks for records in two lists of three rows each, served two rows a page, so that a search has
 * to go beyond the first page and the first list.
 */
import { expect, test } from 'vitest'
import { foundIn } from './foundIn'

interface Product {
  id: number
  price: number
}
/** A service that gives only two rows a page, whatever it is asked for. */
const listOf = (rows: Product[], total: number | undefined) => async (wish: { page: number }) => ({
  data: { list: rows.slice((wish.page - 1) * 2, wish.page * 2), total },
})

test.each([
  ['with', 3],
  ['without', undefined],
])('a record is found as it is now, wherever it has gone, or not at all: lists %s a total', async (_, total) => {
  const drafts = [1, 2, 3].map((id) => ({ id, price: 1 }))
  const published = [4, 5, 6].map((id) => ({ id, price: 2 }))
  const find = (wanted: number) =>
    foundIn<Product>(({ id }) => id === wanted, listOf(drafts, total), listOf(published, total))
  expect(await find(3)).toMatchObject({ price: 1 })
  // The drafts are read to their end first: with a total that is after page 2, when three keys are
  // seen, without one after an empty page 3.
  expect(await find(6)).toMatchObject({ price: 2 })
  await expect(find(7)).rejects.toMatchObject({ reason: expect.stringContaining('未保存') })
})
