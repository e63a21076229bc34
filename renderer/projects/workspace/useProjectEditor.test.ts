// @vitest-environment jsdom
import { createPinia, setActivePinia } from 'pinia'
import { expect, test, vi } from 'vitest'
import { createApp } from 'vue'
import type { DesktopBridge } from '#contract/bridge'
import type { Project, ProjectMember } from '#contract/records/project'
import { useAccount } from '@/session/account'
import {
  projectDetail,
  publishProject,
  saveDraft,
  updateProjectAssists,
  updateProjectAttachments,
  updateProjectSelf,
} from '@/services/projectApi'
import { blankProject, type EditedProject } from './editedProject'
import { useProjectEditor } from './useProjectEditor'

vi.mock('@/core/prompts')
vi.mock('@/services/projectApi')
vi.mock('@/session/companion', () => ({ useCompanion: () => ({}) }))
vi.mock('@/components/regions/regions', async (load) => ({ ...(await load<object>()), regionsFor: async () => [] }))

const assistant = { lxuUid: 3955 } as ProjectMember
function openEditor(project: Partial<EditedProject>) {
  window.desktop = { endpoints: { production: {} }, listen: vi.fn() } as unknown as DesktopBridge
  setActivePinia(createPinia())
  let editor!: ReturnType<typeof useProjectEditor>
  const setup = () =>
    void (editor = useProjectEditor({ plain: true } as never, { project: { ...blankProject, ...project } }))
  createApp({ setup, render: () => null }).mount(document.createElement('div'))
  return editor
}

test('a project is published although a draft was asked for while that was under way', async () => {
  const editor = openEditor({ name: '听澜新家', assistList: [assistant] })
  let know = () => {}
  useAccount().ownRecord = () => new Promise((known) => (know = () => known({ lxuUid: 1 })))
  await vi.waitFor(() => expect(editor.form.state).toBe('ready'))

  const published = editor.save('publish')
  await vi.waitFor(() => expect(editor.form.state).toBe('saving'))
  await editor.save('draft')
  know()
  await published
  expect([publishProject, saveDraft].map((call) => vi.mocked(call).mock.calls.length)).toEqual([1, 0])
})

const picture = { name: '客厅', url: '/1.png', type: 2 as const }
test.each<[string, Partial<EditedProject>, lists: string[], calls: [files: number, members: number]]>([
  ['its name', { name: '新' }, [], [0, 0]],
  ['its pictures', { picList: [picture] }, ['picList'], [1, 0]],
  ['its remarks', { description: '朝南' }, ['description'], [0, 0]],
  ['its members', { assistList: [assistant, assistant] }, ['assistList', 'projectAssistsIds'], [0, 1]],
])('who changes %s leaves alone what a colleague may be changing', async (_, typed, lists, calls) => {
  vi.clearAllMocks()
  const project = { id: 5, name: '旧', description: '朝北', assistList: [assistant] }
  vi.mocked(projectDetail).mockResolvedValue({ code: 200, data: project as Project })
  for (const call of [updateProjectSelf, updateProjectAttachments, updateProjectAssists])
    vi.mocked(call).mockResolvedValue({ code: 200 })
  const editor = openEditor(project)
  await vi.waitFor(() => expect(editor.form.state).toBe('ready'))
  Object.assign(editor.form.fields, typed)
  expect(await editor.save('update')).toBe(true)
  const sent = vi.mocked(updateProjectSelf).mock.lastCall![0]!
  const shared = /List$|Ids$|^description$/
  expect(Object.entries(sent).flatMap(([name, value]) => (shared.test(name) && value ? name : []))).toEqual(lists)
  const made = [updateProjectAttachments, updateProjectAssists].map((call) => vi.mocked(call).mock.calls.length)
  expect(made).toEqual(calls)
})
