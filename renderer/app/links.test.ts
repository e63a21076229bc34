// @vitest-environment jsdom
import { flushPromises } from '@vue/test-utils'
import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, expect, test, vi } from 'vitest'
import type { DesktopBridge } from '#contract/bridge'
import { bus } from '@/core/bus'
import { toast } from '@/core/prompts'
import { storage } from '@/core/storage'
import { getUser } from '@/services/accountImApi'
import { getUidSelectProject, saveSelectProject } from '@/services/buyerMallApi'
import { modeRoomProjectDetail } from '@/services/modeRoomApi'
import { projectDetail } from '@/services/projectApi'
import { useCurrentProject } from '@/session/currentProject'
import { useHandover } from '@/session/pages/handover'
import { router } from '@/session/pages/router'
import { interrupted } from '@/session/signIn/signOut'
import { followSecondStart, followStart } from './links'

vi.mock('@/core/prompts')
vi.mock('@/services/accountImApi')
vi.mock('@/services/buyerMallApi')
vi.mock('@/services/modeRoomApi')
vi.mock('@/services/projectApi')

const renew = vi.fn<() => void>()
const follow = (query: string) => followSecondStart(['workbench', `lxu://open?${query}`], renew)

beforeEach(async () => {
  vi.resetAllMocks()
  localStorage.clear()
  storage.setText('cookie', 'cookie')
  storage.setText('lxuUid', 12)
  setActivePinia(createPinia())
  window.desktop = { request: async () => undefined } as Partial<DesktopBridge> as DesktopBridge
  for (const path of ['/', '/chat/goodsDetail', '/chat/message']) router.addRoute({ path, component: {} })
  await router.push('/')
})

test('a link opens its screen anew, with the goods it names', async () => {
  await follow('path=/chat/goodsDetail&skuId=5')
  expect(router.currentRoute.value.fullPath).toBe('/chat/goodsDetail?path=/chat/goodsDetail&skuId=5')
  expect(useHandover()).toMatchObject({ routePath: '/goodsDetail', routeParams: { skuId: '5' } })
  expect(renew).toHaveBeenCalledOnce()
})

test('a link that arrives while the sign-in covers the work is followed by whose work it is', async () => {
  for (const [whose, path] of [
    ['13', '/'],
    ['12', '/chat/goodsDetail'],
  ] as const) {
    interrupted.value = whose
    const followed = follow('path=/chat/goodsDetail&skuId=5')
    await flushPromises()
    expect(router.currentRoute.value.path).toBe('/')
    interrupted.value = undefined
    await followed
    expect(router.currentRoute.value.path).toBe(path)
  }
})

test('of two links the later one decides on the project, and a refused or declined one leaves it as it is', async () => {
  const current = useCurrentProject()
  current.setDproInfo({ id: 1, type: 1 } as never)
  vi.mocked(saveSelectProject).mockResolvedValue({ code: 200 })
  const answers = new Map<unknown, (project: object) => void>()
  vi.mocked(projectDetail).mockImplementation(
    (id) => new Promise((answer) => answers.set(id, (data) => answer({ code: 200, data: data as never }))),
  )
  await follow('path=/chat/goodsDetail&dpro_id=2')
  await follow('path=/chat/goodsDetail&dpro_id=3')
  answers.get(3)!({ id: 3 })
  answers.get(2)!({ id: 2 })
  await vi.waitFor(() => expect(current.dpro_id).toBe(3))

  vi.mocked(projectDetail).mockResolvedValue(undefined)
  await follow('path=/&dpro_id=4')
  expect(router.currentRoute.value.path).toBe('/')
  // Which one the services have is theirs to say: they may have taken up one before it.
  await vi.waitFor(() => expect(getUidSelectProject).toHaveBeenCalledOnce())

  const decline = router.beforeEach(() => false)
  vi.mocked(saveSelectProject).mockClear()
  await follow('path=/chat/goodsDetail&dpro_id=5')
  decline()
  expect(saveSelectProject).not.toHaveBeenCalled()
  expect(current.dpro_id).toBe(3)
})

test.each([
  [1_000_000, 1, projectDetail],
  [1_000_001, 3, modeRoomProjectDetail],
])('project %i becomes the current one, of type %i', async (id, type, detail) => {
  vi.mocked(detail).mockResolvedValue({ code: 200, data: { id } as never })
  vi.mocked(saveSelectProject).mockResolvedValue({ code: 200 })
  await follow(`path=/chat/goodsDetail&dpro_id=${id}`)
  await vi.waitFor(() => expect(useCurrentProject().dpro_info).toEqual({ id, type }))
  expect(saveSelectProject).toHaveBeenCalledWith({ projectId: id, type })
})

test('a chat link opens the chat of the same user only', async () => {
  await follow('receiverId=7&msgType=group&srcLxuUid=99')
  expect(toast).toHaveBeenCalledWith('info', '请切换到相同账号')
  // Whom messaging doesn't know can't be written to.
  vi.mocked(getUser).mockResolvedValue({ code: 198, message: '用户不存在' })
  await follow('receiverId=7&msgType=single&srcLxuUid=12')
  expect(router.currentRoute.value.path).toBe('/')

  await follow('receiverId=7&msgType=group&srcLxuUid=12')
  expect(router.currentRoute.value.fullPath).toBe('/chat/message?groupId=7')

  const opened = vi.fn<(group: number | string) => void>()
  bus.once('openGroupChat', opened)
  await follow('receiverId=8&msgType=group&srcLxuUid=12')
  expect(opened).toHaveBeenCalledWith('8')
  expect(router.currentRoute.value.fullPath).toBe('/chat/message?groupId=7')
})

test('the start link is followed once, not again after a reload', async () => {
  history.replaceState(history.state, '', '/?t=1&receiverId=7&path=/chat/goodsDetail')
  await followStart()
  expect(router.currentRoute.value.path).toBe('/chat/goodsDetail')
  await router.push('/')
  await followStart()
  expect([router.currentRoute.value.path, location.search]).toEqual(['/', '?t=1'])
})
