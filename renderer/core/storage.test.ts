// @vitest-environment jsdom
import { expect, test, vi } from 'vitest'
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

test('what finds no room is kept by the window, in place of the former value', () => {
  storage.setText('userAccount', 'lan')
  const full = vi.spyOn(Storage.prototype, 'setItem').mockImplementation(() => {
    throw new DOMException('full', 'QuotaExceededError')
  })
  storage.setText('userAccount', 'wei')
  storage.setRecord('ruleForm', { name: '新家' })
  full.mockRestore()
  expect([storage.text('userAccount'), storage.record('ruleForm')]).toEqual(['wei', { name: '新家' }])
  expect(localStorage.getItem('userAccount')).toBeNull()

  storage.remove('ruleForm')
  // Another window found room.
  localStorage.setItem('userAccount', 'min')
  expect([storage.text('userAccount'), storage.record('ruleForm')]).toEqual(['min', undefined])
})
