// @vitest-environment jsdom
import { createPinia, setActivePinia } from 'pinia'
import { afterAll, beforeAll, beforeEach, expect, test, vi } from 'vitest'
import type { DesktopBridge } from '#contract/bridge'
import type { CurrentProject } from '#contract/records/project'
import { makeStale } from '@/core/answers'
import { isChanging } from '@/core/runningChanges'
import { forgetAnswers } from '@/core/queryClient'
import { toast } from '@/core/prompts'
import { storage } from '@/core/storage'
import { recordingServices } from '@/core/testing/recordingServices'
import { projectDetail } from '@/services/projectApi'
import { addToCurrentProject, projectLabel, useCurrentProject } from './currentProject'
import { toLibraryItem } from './draggedGoods'

vi.mock('@/core/prompts')

const showFlats = '/codesign/project/modeRoomProject/getOwnProjects'
const own = '/codesign/project/getOwnProjects/1'
const adding = '/codesign/project/addDesignMaterial'
const addingToShowFlat = '/codesign/project/modeRoomProject/addDesignMaterial'
const selected = '/codesign/project/getUidSelectProject'
const choosing = '/codesign/project/saveSelectProject'
const joined = '/codesign/project/getAttendProjects/1'

let services: Awaited<ReturnType<typeof recordingServices>>
/** What the services have taken the user's choice for, and one that takes them longer. */
let remembered: string | undefined
const none = { body: { code: 198, message: '暂无项目' } }
let named: { status?: number; body: object } = none
const slow = 5
beforeAll(async () => {
  services = await recordingServices(async ({ path, query, body }) => {
    if (path === choosing) {
      if (query.projectId === String(slow)) await new Promise((done) => setTimeout(done, 100))
      remembered = query.projectId
    }
    if (path === adding) return { body: body.includes('椅') ? { code: 500, message: '操作失败' } : { code: 200 } }
    if (path === addingToShowFlat) return { body: { code: 200 } }
    if (path === joined) return { status: 500, body: {} }
    if (path === selected) return named
    return { body: { code: 200, data: path === own ? [{ id: 5 }] : { list: [{ id: 1_000_005 }], total: 1 } } }
  })
  window.desktop = { endpoints: services.endpoints } as DesktopBridge
})
afterAll(() => services.close())
beforeEach(() => {
  services.calls.length = 0
  setActivePinia(createPinia())
  forgetAnswers()
})

test.each([
  ['DESIGNER', [own, showFlats], ['project', 'template']],
  // A list that can't be had counts as empty.
  ['CLOUD_ASSI', [joined, showFlats], ['template']],
  ['CLOUD_ADMIN', [showFlats], ['template']],
])('a %s has these projects, asked for once within a second', async (role, paths, kinds) => {
  storage.setRecord('role', { role } as never)
  const current = useCurrentProject()
  await current.getProjects()
  await current.getProjects()
  expect(services.calls.map(({ path }) => path).toSorted()).toEqual(paths.toSorted())
  expect(current.projects.map(({ ownType }) => ownType)).toEqual(kinds)
})

const sofa = { goodsName: '沙发', thumbnail: 'sofa.png', dmInfo: '{"id":7,"class":"mod"}' }

test.each([
  ['a design project', { id: 5, type: 2 }, sofa, '素材加入项目成功', adding],
  ['a show flat', { id: 1_000_005, type: 3 }, sofa, '素材加入项目成功', addingToShowFlat],
  ['a project that is gone', { id: 5, type: 1 }, { ...sofa, goodsName: '椅' }, '项目不存在，请重新选择项目', adding],
  ['none', null, sofa, '当前没有可操作的项目，请先创建项目！', undefined],
  ['one, of goods that are no longer offered', { id: 5, type: 1 }, { ...sofa, status: 4 }, '该素材已下架', undefined],
  ['one, of a picture', { id: 5, type: 1 }, { ...sofa, dmInfo: '' }, '无法将不含UE素材的文件下载到项目', undefined],
])('goods are added to %s', async (_, project, goods, told, path) => {
  storage.setText('lxuUid', 12)
  useCurrentProject().setDproInfo(project as never)
  const added = await addToCurrentProject(toLibraryItem(goods, 99))
  expect([added, vi.mocked(toast).mock.lastCall?.[1]]).toEqual([told === '素材加入项目成功', told])
  const sent = {
    codProjectId: project?.id,
    dmId: 7,
    dmClass: 'mod',
    dmName: `¥99|${goods.goodsName}`,
    dmUrl: 'sofa.png',
  }
  expect(services.calls.map((call) => [call.path, JSON.parse(call.body)])).toEqual(path ? [[path, sent]] : [])
})

test.each([
  [0, '¥0|沙发'],
  [undefined, '沙发'],
])('goods with the price %s are called %s: only those that cost nothing are free', (price, name) => {
  expect(toLibraryItem(sofa, price).dmName).toBe(name)
})

test('the current project stays chosen when the services name none', async () => {
  const current = useCurrentProject()
  current.setDproInfo({ id: 5, type: 1 } as CurrentProject)
  await current.getCurrentProject().catch(() => undefined)
  expect(services.calls.map(({ path }) => path)).toEqual([selected])
  expect(current.dpro_id).toBe(5)
})

test.each([
  ['none', none, '暂无项目'],
  ['a project', { body: { code: 200, data: { id: 5, name: '云栖里' } } }, '云栖里'],
  ['nothing that can be read', { status: 500, body: {} }, '加载失败'],
])('the current project is told when the services name %s', async (_, answer, told) => {
  named = answer
  const { getCurrentProject, nameOr } = useCurrentProject()
  const asked = getCurrentProject().catch(() => undefined)
  expect(nameOr('暂无项目')).toBe('加载中...')
  // Nobody who signs out has to wait for that.
  expect(isChanging()).toBe(false)
  await asked
  expect(nameOr('暂无项目')).toBe(told)
  named = none
})

test('of two quick choices the later one is remembered', async () => {
  const { setCurrentProject } = useCurrentProject()
  await Promise.all([slow, 6].map((projectId) => setCurrentProject({ projectId, type: 1 })))
  expect(remembered).toBe('6')
})

test('the current project is shown as it was changed, until it is deleted', async () => {
  const current = useCurrentProject()
  await current.getCurrentProject().catch(() => undefined)
  current.setDproInfo({ id: 5, type: 1 } as CurrentProject)
  services.calls.length = 0
  await makeStale(projectDetail)
  await vi.waitFor(() => expect(services.calls.map(({ path }) => path)).toEqual([selected]))
  current.dropProject(6)
  expect(current.dpro_id).toBe(5)
  current.dropProject(5)
  expect(current.dpro_id).toBe(0)
})

test.each([
  [0, '0/LX-1/云栖里'],
  [undefined, 'LX-1/云栖里'],
])('a project at place %s is labelled %s', (sort, label) => {
  expect(projectLabel({ sort, code: 'LX-1', name: '云栖里' })).toBe(label)
})

test('another window has chosen: goods go where they were wanted before, later ones wait until it is known what', async () => {
  storage.setText('lxuUid', 12)
  const current = useCurrentProject()
  const add = () => addToCurrentProject(toLibraryItem(sofa, 99))
  const added = () =>
    services.calls.filter(({ path }) => path === adding).map(({ body }) => JSON.parse(body).codProjectId)
  const elsewhere = new BroadcastChannel('current-project')
  const choose = async () => {
    // oxlint-disable-next-line unicorn/require-post-message-target-origin -- Only windows have one to name.
    elsewhere.postMessage(undefined)
    await vi.waitFor(() => expect(current.dpro_id).not.toBe(5))
  }
  current.setDproInfo({ id: 5, type: 1 } as CurrentProject)
  named = { body: { code: 200, data: { id: 6, type: 1 } } }
  await choose()
  expect([await add(), added()]).toEqual([true, [6]])

  current.setDproInfo({ id: 5, type: 1 } as CurrentProject)
  const read = async () => {
    await choose()
    return toLibraryItem(sofa)
  }
  expect([await addToCurrentProject(read), added()]).toEqual([true, [6, 5]])

  current.setDproInfo({ id: 5, type: 1 } as CurrentProject)
  named = { status: 500, body: {} }
  await choose()
  expect([await add(), added()]).toEqual([false, [6, 5]])
  elsewhere.close()
  named = none
})
