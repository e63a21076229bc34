// @vitest-environment jsdom
import { expect, test, vi } from 'vitest'
import { mayDiscard } from '@/core/forms/unsaved'
import { storage } from '@/core/storage'
import { parkedForms } from './parkedForms'

// Vitest hoists this above the imports, so `giveUp` gets the fake and each row can decide the
// user's answer.
vi.mock('@/core/forms/unsaved', () => ({ mayDiscard: vi.fn() }))

test('a parked form comes back to its user and its record only', () => {
  storage.setText('lxuUid', 7)
  parkedForms.park('ruleForm_houses', { id: 5, assistList: [] })
  // Ids are compared as text, so `'5'` finds 5, while `{}` counts as an empty id and finds
  // nothing. Taking removes nothing, so all four reads see the same parked form.
  const taken = [undefined, { id: '5' }, { id: 6 }, {}].map((record) => parkedForms.take('ruleForm_houses', record))
  expect(taken).toEqual([{ id: 5, assistList: [] }, { id: 5, assistList: [] }, undefined, undefined])

  storage.setText('lxuUid', 8)
  expect(parkedForms.take('ruleForm_houses')).toBeUndefined()
  parkedForms.park('ruleForm_houses', { isCircle: true })
  // A record that leaves `isCircle` out takes the form's own value, so `{}` matches here; an
  // explicit `false` differs from `true`.
  expect(parkedForms.take('ruleForm_houses', {})).toEqual({ isCircle: true })
  expect(parkedForms.take('ruleForm_houses', { isCircle: false })).toBeUndefined()
  parkedForms.clear('ruleForm_houses')
  expect(parkedForms.take('ruleForm_houses')).toBeUndefined()
})

test.each([
  ['nothing waits', undefined, {}, true, 0, false],
  ['another is opened, and the user agrees', { id: 5 }, { id: 6 }, true, 1, false],
  ['another is begun, and the user keeps it', { id: 5 }, undefined, false, 1, true],
  ['it is the one that is opened', { id: 5 }, { id: 5 }, true, 0, true],
])('a form is given up with consent only: %s', async (_, waiting, next, goesOn, questions, stays) => {
  // Storage outlasts a row, so what the row before left waiting has to go first.
  parkedForms.clear('ruleForm_houses')
  if (waiting) parkedForms.park('ruleForm_houses', waiting)
  // The reset also drops earlier calls, which keeps the count below to this row.
  vi.mocked(mayDiscard).mockReset().mockResolvedValue(goesOn)
  expect(await parkedForms.giveUp('ruleForm_houses', next)).toBe(goesOn)
  expect(mayDiscard).toHaveBeenCalledTimes(questions)
  expect(Boolean(parkedForms.take('ruleForm_houses'))).toBe(stays)
})
