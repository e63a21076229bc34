// @vitest-environment jsdom
import { beforeEach, expect, test, vi } from 'vitest'
import { askDesktop } from '@/core/desktop/desktop'
import { storage } from '@/core/storage'
import { startupParams, withPassword } from './startupParams'

vi.mock('@/core/desktop/desktop')
beforeEach(() => {
  localStorage.clear()
  // Reversing is its own inverse, so one mock serves both channels: 'secret' is protected as
  // 'terces', and unprotecting 'terces' gives 'secret' again.
  const reversed = (text: string) => text.split('').toReversed().join('')
  vi.mocked(askDesktop).mockImplementation((async (_channel: string, text: string) => reversed(text)) as never)
})

test('a rented computer gets the password, and the address of its window does not', async () => {
  storage.setRecord('loginForm', { account: '138', pwd: 'terces' })
  storage.setText('userAccount', '138')
  storage.setText('lxuUid', '4001')
  const params = await startupParams()
  expect(params).not.toContain('secret')
  expect(await withPassword(params)).toBe('account:138,pwd:secret,lxuUid:4001')
})

test.each([undefined, { account: '139', pwd: 'terces' }])(
  'without a form of their own users sign in by hand there',
  async (form) => {
    if (form) storage.setRecord('loginForm', form)
    storage.setText('userAccount', '138')
    // With no form, or with one for 139 while 138 is signed in, both fields stay empty. The
    // pattern in `withPassword` needs at least one character of password, so it returns the text
    // unchanged.
    const params = await startupParams()
    expect([params, await withPassword(params)]).toEqual(Array(2).fill('account:,pwd:,lxuUid:'))
  },
)
