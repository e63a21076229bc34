import { expect, test } from 'vitest'
import type { ProductDetail, ProductSku } from '#contract/records/product'
import { galleryOf, versionAskedFor } from './productSight'

test.each([
  ['["a.jpg","","b.MP4"]', ['a.jpg', 'b.MP4']],
  ['', []],
  ['null', []],
  ['{"url":"a.jpg"}', []],
  ['[{"url":"a.jpg"},"b.jpg"]', ['b.jpg']],
  ['a.jpg,b.jpg', []],
])('a product whose pictures read %s has a page all the same', (sliderImage, pictures) => {
  expect(galleryOf({ sliderImage } as ProductDetail['productInfo'])).toEqual(pictures)
})

test('the version that was asked for is chosen, be its id a number or text, else the first', () => {
  const versions = [{ id: 7 }, { id: 8 }] as ProductSku[]
  expect([8, '8', 9, undefined].map((id) => versionAskedFor(versions, id)?.id)).toEqual([8, 8, 7, 7])
  expect(versionAskedFor([], 8)).toBeUndefined()
})
