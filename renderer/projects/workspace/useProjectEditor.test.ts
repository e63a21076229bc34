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

test('a save sends the whole project, with what was changed laid onto what a colleague has left', async () => {
  const picture = { name: '客厅', url: '/1.png', type: 2 as const }
  const project = { id: 5, name: '旧', version: '1.0', description: '朝北', assistList: [assistant] }
  const theirs = { description: '朝南', picList: [picture], purchasePredictTime: '2027-03', geoName: '西湖边' }
  // Some cities have districts alone.
  const place = { provinceCode: 110000, areaCode: 110105 }
  vi.mocked(projectDetail).mockResolvedValue({ code: 200, data: { ...project, ...theirs, ...place } as Project })
  const calls = [updateProjectSelf, updateProjectAttachments, updateProjectAssists].map((call) => vi.mocked(call))
  for (const call of calls) call.mockResolvedValue({ code: 200 })
  const editor = openEditor(project)
  await vi.waitFor(() => expect(editor.form.state).toBe('ready'))
  editor.form.fields.name = '新'
  expect(await editor.save('update')).toBe(true)

  const files = { materialList: [], attachmentList: [], picList: [picture] }
  const members = { projectAssistsIds: [3955] }
  expect(calls.map((call) => call.mock.lastCall![0])).toEqual([
    expect.objectContaining({ ...project, ...theirs, ...files, ...members, name: '新', city: '110000,,110105' }),
    { id: 5, ...files },
    { id: 5, ...members, status: 1 },
  ])
})
