/*
 * Checks the texts and percentages of downloads at the edges of their rounding and units.
 */
import { expect, test } from 'vitest'
import { finishedText, percentOf, progressText } from './downloadTexts'

const KiB = 1024
// In the first row 350 KiB are 0.34 MiB, which rounds to 0.3 and comes back as 307 KB. In the
// second, exactly 1.0 is not above 1, so it stays in KB.
test.each([
  [350 * KiB, 700 * KiB, '307 KB/717 KB', 50],
  [1024 * KiB, 2048 * KiB, '1024 KB/2048 KB', 50],
  [15 * 1024 * KiB, 30 * 1024 * KiB, '15.0 MB/30.0 MB', 50],
  [0, 0, '0 KB/0 KB', 0],
])('%i of %i bytes are told as %s', (totalLoaded, totalSize, text, percent) => {
  expect(progressText({ totalLoaded, totalSize })).toBe(text)
  expect(percentOf({ totalLoaded, totalSize })).toBe(percent)
})

test('a finished file tells its size', () => {
  expect(finishedText({ totalLoaded: 0, totalSize: 12_582_912 })).toBe('12.0MB · 完成')
})
