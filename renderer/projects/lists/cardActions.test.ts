import { expect, test } from 'vitest'
import { cardActions } from './cardActions'

const card = { type: 1, delivered: false, waiting: false, onCloudPc: false }

test.each([
  ['an own project', {}, 'open / copy browse'],
  ['an own project on a cloud PC', { onCloudPc: true }, 'open / copy'],
  ['a project that waits for its delivery', { waiting: true }, 'browse'],
  ['a joined project', { type: 2 }, 'browse / open'],
  ['the copy of a delivered project', { type: 2, delivered: true }, 'open / copy deliverAnother'],
  ['any other list', { type: 3 }, ''],
])('%s offers its buttons', (_, given, buttons) => {
  const lines = cardActions({ ...card, ...given })
  expect(lines.map((line) => line.join(' ')).join(' / ')).toBe(buttons)
})
