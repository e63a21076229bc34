// @vitest-environment jsdom
import { expect, test } from 'vitest'
import { guardDoubleClicks } from './doubleClicks'

// `detail` is the browser's click count. With 1, 2 the first click removes a and the second,
// landing on b, is held back, so b and c stay. With 1, 1 both count and only c is left.
test.each([
  ['a double click', [1, 2], ['b', 'c']],
  ['two clicks', [1, 1], ['c']],
])('%s on what removes a row', (_, clicks, left) => {
  // The guard listens on the window, which outlives a test; aborting takes it off again.
  const listening = new AbortController()
  guardDoubleClicks(listening.signal)
  document.body.innerHTML = ['a', 'b', 'c'].map((name) => `<button><i>${name}</i></button>`).join('')
  for (const button of document.querySelectorAll('button')) button.addEventListener('click', () => button.remove())
  // The next row has moved under the pointer.
  for (const detail of clicks)
    document.querySelector('i')!.dispatchEvent(new MouseEvent('click', { detail, bubbles: true, cancelable: true }))
  expect([...document.querySelectorAll('i')].map((row) => row.textContent)).toEqual(left)
  listening.abort()
})

test('a double click on what opens a list chooses nothing from it', () => {
  const listening = new AbortController()
  guardDoubleClicks(listening.signal)
  document.body.innerHTML = '<button>打开</button><label><input type="radio" /></label>'
  const [opener, entry] = [document.querySelector('button')!, document.querySelector('input')!]
  const click = (target: Element, detail: number) =>
    target.dispatchEvent(new MouseEvent('click', { detail, bubbles: true, cancelable: true }))
  click(opener, 1)
  // Stopping the event alone would still check the radio button; it stays unchecked because the
  // default action is prevented.
  click(entry, 2)
  expect(entry.checked).toBe(false)
  click(entry, 1)
  expect(entry.checked).toBe(true)
  listening.abort()
})
