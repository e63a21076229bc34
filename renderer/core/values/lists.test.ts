import { expect, test } from 'vitest'
import { addressesIn } from './lists'

test.each([
  ['["a.jpg","","b.MP4"]', ['a.jpg', 'b.MP4']],
  ['', []],
  ['null', []],
  ['{"url":"a.jpg"}', []],
  ['[{"url":"a.jpg"},"b.jpg"]', ['b.jpg']],
  ['a.jpg,b.jpg', []],
])('pictures are found in %s', (json, addresses) => {
  expect(addressesIn(json)).toEqual(addresses)
})
