// @vitest-environment jsdom
import { createPinia, setActivePinia } from 'pinia'
import { expect, test, vi } from 'vitest'
import { askDesktop } from '@/core/desktop/desktop'
import { companionBridge, useCompanion } from './companion'

vi.mock('@/core/desktop/desktop')

test('a client that was removed meanwhile is missed, and offered again', async () => {
  setActivePinia(createPinia())
  const onDisk = (installed: boolean) =>
    vi.mocked(askDesktop).mockResolvedValue([{ version: '1.1', path: '/games/client', installed }] as never)
  onDisk(true)
  await useCompanion().ready
  // Despite its name, this is true when some version lacks its launcher, so false means that
  // nothing is missing.
  expect(companionBridge.has_companion_exe_all()).toBe(false)
  onDisk(false)
  // This looks at the disk again before it answers, and so also renews the list that the next line
  // reads without asking.
  expect(await companionBridge.has_companion_exe('1.1')).toBe(false)
  expect(companionBridge.has_companion_exe_all()).toBe(true)
})
