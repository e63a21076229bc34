/*
 * Pins the arithmetic of `fitZoom`: 1170 over 300 leaves 270, more than half, so three cards
 * shrink to admit a fourth.
 */
import { expect, test } from 'vitest'
import { fitZoom } from './cardZoom'

test.each([
  ['three and a bit', 930, 1 + 30 / 900],
  ['almost four', 1170, 1 - 30 / 900],
  ['less than one', 290, undefined],
  ['a hidden box, without its inner distances', -24, undefined],
])('cards fill a row of %s', (_, width, zoom) => expect(fitZoom(width, 300)).toBe(zoom))
