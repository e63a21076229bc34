// @vitest-environment jsdom
import { createPinia, setActivePinia } from 'pinia'
import { afterAll, beforeAll, beforeEach, expect, test, vi } from 'vitest'
import type { DesktopBridge } from '#contract/bridge'
import { forgetAnswers } from '@/core/queryClient'
import { storage } from '@/core/storage'
import { recordingServices } from '@/core/testing/recordingServices'
import { useCurrentProject } from './currentProject'

vi.mock('@/core/prompts')

const showFlats = '/codesign/project/modeRoomProject/getOwnProjects'
const own = '/codesign/project/getOwnProjects/1'
const joined = '/codesign/project/getAttendProjects/1'

let services: Awaited<ReturnType<typeof recordingServices>>
beforeAll(async () => {
  services = await recordingServices(({ path }) => {
    if (path === joined) return { status: 500, body: {} }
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
