// @vitest-environment jsdom
import { createPinia, setActivePinia } from 'pinia'
import { expect, test, vi } from 'vitest'
import { createApp } from 'vue'
import type { DesktopBridge } from '#contract/bridge'
import { useAccount } from '@/session/account'
import { publishProject, saveDraft } from '@/services/projectApi'
import { blankProject } from './editedProject'
import { useProjectEditor } from './useProjectEditor'

vi.mock('@/core/prompts')
vi.mock('@/services/projectApi')
vi.mock('@/session/companion', () => ({ useCompanion: () => ({}) }))
vi.mock('@/components/regions/regions', async (load) => ({ ...(await load<object>()), regionsFor: async () => [] }))

test('a project is published although a draft was asked for while that was under way', async () => {
  window.desktop = { endpoints: { production: {} }, listen: vi.fn() } as unknown as DesktopBridge
  setActivePinia(createPinia())
  let know = () => {}
  useAccount().ownRecord = () => new Promise((known) => (know = () => known({ lxuUid: 1 })))
  let editor!: ReturnType<typeof useProjectEditor>
  const project = { ...blankProject, name: '听澜新家', assistList: [{ lxuUid: 3955 }] as never }
  const setup = () => void (editor = useProjectEditor({ plain: true } as never, { project }))
  createApp({ setup, render: () => null }).mount(document.createElement('div'))
  await vi.waitFor(() => expect(editor.form.state).toBe('ready'))

  const published = editor.save('publish')
  await vi.waitFor(() => expect(editor.form.state).toBe('saving'))
  await editor.save('draft')
  know()
  await published
  expect([publishProject, saveDraft].map((call) => vi.mocked(call).mock.calls.length)).toEqual([1, 0])
})
