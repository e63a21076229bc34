// @vitest-environment jsdom
import { expect, test } from 'vitest'
import { storage } from '@/core/storage'
import { parkedForms } from './parkedForms'

test('a parked form comes back to its user and its record only', () => {
  storage.setText('lxuUid', 7)
  parkedForms.park('ruleForm_houses', { id: 5, assistList: [] })
  // The number 5 and the text `'5'` have to count as one id, and the second read must still find
  // the form after the first took it.
  const taken = [undefined, { id: '5' }, { id: 6 }, {}].map((record) => parkedForms.take('ruleForm_houses', record))
  expect(taken).toEqual([{ id: 5, assistList: [] }, { id: 5, assistList: [] }, undefined, undefined])

  storage.setText('lxuUid', 8)
  // No record is passed, so only the change of user can be what withholds the form.
  expect(parkedForms.take('ruleForm_houses')).toBeUndefined()
  parkedForms.park('ruleForm_houses', { isCircle: true })
  expect(parkedForms.take('ruleForm_houses', {})).toEqual({ isCircle: true })
  expect(parkedForms.take('ruleForm_houses', { isCircle: false })).toBeUndefined()
  parkedForms.clear('ruleForm_houses')
  // Without a record there is nothing to mismatch, so this shows that the form is gone.
  expect(parkedForms.take('ruleForm_houses')).toBeUndefined()
})
