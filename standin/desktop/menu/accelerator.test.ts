/*
 * Checks that a written accelerator and the matching key press come out as the same text, whatever
 * the order, case or alias used.
 */
import { expect, test } from 'vitest'
import { pressed, spelling } from './accelerator'

/**
 * The cast is enough because pressed reads just the key and four flags; a flag left out counts as
 * not held.
 */
const key = (key: string, held: Partial<KeyboardEvent> = {}) => pressed({ key, ...held } as KeyboardEvent)

test.each([
  ['F5', key('F5')],
  ['ctrl+f12', key('F12', { ctrlKey: true })],
  ['CommandOrControl+Shift+i', key('I', { ctrlKey: true, shiftKey: true })],
  ['Shift+CmdOrCtrl+Z', key('z', { ctrlKey: true, shiftKey: true })],
  ['Alt+Left', key('ArrowLeft', { altKey: true })],
])('%s is %s', (accelerator, combination) => {
  expect(spelling(accelerator, false)).toBe(combination)
})

test('CmdOrCtrl is the command key of a Mac', () => {
  expect(spelling('CmdOrCtrl+F4', true)).toBe(key('F4', { metaKey: true }))
})
