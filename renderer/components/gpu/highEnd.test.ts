/*
 * Checks names close to the limits of `isHighEndGPU`: a 2070 passes only as SUPER, an RX 580
 * fails, and an empty name counts as weak.
 */
import { expect, test } from 'vitest'
import { isHighEndGPU } from './highEnd'

test.each([
  ['NVIDIA GeForce RTX 3060', true],
  ['NVIDIA GeForce RTX 4060 Laptop GPU', true],
  ['NVIDIA GeForce RTX 2070 SUPER', true],
  ['NVIDIA GeForce RTX 2070', false],
  ['NVIDIA GeForce GTX 1080', false],
  ['AMD Radeon RX 6800', true],
  ['AMD Radeon RX 6700 XT', true],
  ['AMD Radeon RX 580', false],
  ['Intel Arc A770', true],
  ['Intel(R) UHD Graphics 630', false],
  ['', false],
])('%s: %s', (model, strong) => expect(isHighEndGPU(model)).toBe(strong))
