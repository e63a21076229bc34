// @vitest-environment jsdom
import { mount } from '@vue/test-utils'
import { expect, test, vi } from 'vitest'
import { defineComponent } from 'vue'
import { drafts } from '../drafts'
import { useWindow } from './leaving'
import { tellLoss } from './otherWindows'

// `useWindow` calls `tellLoss` only outside the main window, so the kind is set before the module
// loads.
vi.mock('@/core/desktop/windowKind', () => ({ windowKind: 'child' }))
vi.mock('./otherWindows', () => ({ tellLoss: vi.fn() }))

test('a half-written message would be lost with a child window', () => {
  mount(defineComponent(() => (useWindow(), () => null)))
  // The second argument is the check itself, asked again after each change of the draft.
  const isThere = vi.mocked(tellLoss).mock.calls[0]![1]
  const told = ['沙发', ' ', ''].map((text) => (drafts.set('4003 1 im-4005', text), isThere()))
  expect(told).toEqual([true, false, false])
})
