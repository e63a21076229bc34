/*
 * Checks the worth of a deal and the list of a product's pictures, also where fields are missing
 * or malformed.
 */
import { expect, test } from 'vitest'
import type { QuoteProduct } from '#contract/records/sourcing'
import { estimateAmount, picturesOf } from './quoteFigures'

const product = (wholesalePrice?: number | string, extension?: QuoteProduct['storeProductExtend']) => ({
  id: 1,
  storeName: '',
  image: '',
  attrValue: [{ wholesalePrice }],
  storeProductExtend: extension,
})

// The first is (10.5 + 2 + 0) * 3 = 37.5, told with two decimals; without a quantity there is no
// sum but `--`.
test.each([
  ['freight and installation count for each piece', product(10.5, { freightAmount: 2, installAmount: 0 }), 3, '37.50'],
  ['a price may be a text, and freight missing', product('10.5元'), 2, '21.00'],
  ['nobody has said how many', product(10.5), undefined, '--'],
])('the estimate of a deal: %s', (_, productDetail, quantity, estimate) => {
  expect(estimateAmount({ productDetail, quantity })).toBe(estimate)
})

// The main picture `a` comes first, and its repeat in the list is dropped.
test.each([
  ['["b","a","b"]', ['a', 'b']],
  ['not a list', ['a']],
  [undefined, ['a']],
])('each picture of a product once: %s', (sliderImage, pictures) => {
  expect(picturesOf({ image: 'a', sliderImage })).toEqual(pictures)
})
