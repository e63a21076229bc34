// @vitest-environment jsdom
import { beforeAll, expect, test } from 'vitest'
import { utilityStyles } from './utilities'

beforeAll(() => {
  document.head.append(Object.assign(document.createElement('style'), { textContent: utilityStyles }))
})

test.each([
  ['m20 ml10', 'margin-left', '20px'],
  ['m10 ml20', 'margin-left', '20px'],
  ['ml20 m10', 'margin-top', '10px'],
  ['f20 f-12', 'font-size', '12px'],
  ['mt100', 'margin-top', '100px'],
  ['mt100 mt101', 'margin-top', '100px'],
  ['dfb', 'justify-content', 'space-between'],
])('the classes "%s" give %s %s', (className, property, expected) => {
  const element = Object.assign(document.createElement('div'), { className })
  document.body.replaceChildren(element)
  expect(getComputedStyle(element).getPropertyValue(property)).toBe(expected)
})
