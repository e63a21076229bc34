// @vitest-environment jsdom
import { expect, test } from 'vitest'
import { clearLoginStorage, storage } from './storage'

test.each(['null', '{"role":', '', '12'])('a record stored as %o counts as missing', (text) => {
  localStorage.setItem('role', text)
  expect(storage.record('role')).toBeUndefined()
})

test('signing out forgets the user and keeps what belongs to the machine', () => {
  storage.setRecord('loginForm', { account: 'lan', pwd: 'protected' })
  storage.setText('rongCloudToken', 'im')
  storage.setText('AuthoriZation', 'login')
  storage.setText('lxuUid', 12)
  storage.setRecord('tabs', [])

  clearLoginStorage()

  expect(Object.keys(localStorage).sort()).toEqual(['loginForm', 'rongCloudToken'])
  expect(storage.record('loginForm')?.account).toBe('lan')
})
