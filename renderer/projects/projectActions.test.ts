import { beforeEach, expect, test, vi } from 'vitest'
import type { Project } from '#contract/records/project'
import { toast } from '@/core/prompts'
import { delProject, projectDetail, publishProject, removeProject } from '@/services/projectApi'
import { deleteProject, publishDraft } from './projectActions'

vi.mock('@/core/prompts', () => ({ toast: vi.fn(), ask: async () => true }))
vi.mock('@/session/currentProject', () => ({ useCurrentProject: () => ({ dropProject: vi.fn() }) }))
vi.mock('@/services/projectApi', async (original) => ({
  ...(await original<object>()),
  projectDetail: vi.fn(),
  publishProject: vi.fn(async () => ({ code: 200 })),
  delProject: vi.fn(async () => ({ code: 200 })),
  removeProject: vi.fn(async () => ({ code: 200 })),
}))

const draft = { id: 5, code: 'LX-5', name: '旧', status: 0, assistList: [{ lxuUid: 1 }] } as Project
const now = (latest: Partial<Project>) =>
  vi.mocked(projectDetail).mockResolvedValue({ code: 200, data: { ...draft, ...latest } })
beforeEach(() => vi.clearAllMocks())

test('a draft is published whole, as others have left it', async () => {
  const latest = {
    name: '新',
    style: '侘寂',
    description: '朝南',
    assistList: [{ lxuUid: 2 }] as Project['assistList'],
  }
  now(latest)
  await publishDraft(draft)
  const files = { materialList: [], picList: [], attachmentList: [] }
  const sent = { ...latest, ...files, id: 5, projectAssistsIds: [2], status: 1 }
  expect(publishProject).toHaveBeenCalledWith(expect.objectContaining(sent))
})

test('what was decided on a draft does nothing to the project that it has become', async () => {
  now({ status: 1 })
  expect([await deleteProject(draft), await publishDraft(draft)]).toEqual([undefined, undefined])
  expect([delProject, removeProject, publishProject].flatMap((call) => vi.mocked(call).mock.calls)).toEqual([])
  expect(toast).toHaveBeenCalledWith('error', '项目状态已改变，请查看后再操作')

  await deleteProject({ ...draft, status: 1 })
  expect(removeProject).toHaveBeenCalledWith({ projectId: 5 })
})
