import { beforeEach, expect, test, vi } from 'vitest'
import { checkGpuSupport } from '@/components/gpu/graphics'
import { askDesktop } from '@/core/desktop/desktop'
import { mustConfirm, toast } from '@/core/prompts'
import { cdesignVstart } from '@/services/projectApi'
import { companionBridge } from '@/session/companion'
import { openProject } from './launch'

vi.mock('@/components/gpu/graphics')
vi.mock('@/core/desktop/desktop')
vi.mock('@/core/prompts')
vi.mock('@/services/projectApi')
vi.mock('@/session/companion')
vi.mock('@/session/account', () => ({
  useAccount: () => ({ ownRecord: async () => ({ lxuUid: 7, nickname: '陈思远' }) }),
}))

const project = { id: 5, name: '云栖里', version: '1.1', lxuUid: 9, createUser: '林晓薇' }
const openId = 'a "b" & c'
const started = () => vi.mocked(askDesktop).mock.calls.filter(([channel]) => channel === 'start-companion')

beforeEach(() => {
  vi.useFakeTimers()
  vi.clearAllMocks()
  vi.mocked(checkGpuSupport).mockResolvedValue(true)
  vi.mocked(companionBridge.has_companion_exe).mockResolvedValue(true)
  vi.mocked(cdesignVstart).mockResolvedValue({ code: 200, data: { openId } })
  vi.mocked(askDesktop).mockResolvedValue(true)
})

test('starts the client with the launch id, and keeps the button busy until the client shows', async () => {
  let busy = true
  const opening = openProject(project).then(() => (busy = false))
  await vi.advanceTimersByTimeAsync(1999)
  expect(cdesignVstart).toHaveBeenCalledExactlyOnceWith({ lxuUid: 7, name: '陈思远', proId: 5, proName: '云栖里' })
  expect(started()).toEqual([['start-companion', { version: '1.1', openId }]])
  expect(busy).toBe(true)
  await vi.advanceTimersByTimeAsync(1)
  await opening
  expect(busy).toBe(false)
})

test('opens under the name of its owner, and without a look at the graphics', async () => {
  void openProject(project, { as: 'owner', graphics: false })
  await vi.advanceTimersByTimeAsync(0)
  expect(checkGpuSupport).not.toHaveBeenCalled()
  expect(cdesignVstart).toHaveBeenCalledExactlyOnceWith({ lxuUid: 9, name: '林晓薇', proId: 5, proName: '云栖里' })
})

test.each([
  ['the user declines on a weak computer', () => vi.mocked(checkGpuSupport).mockResolvedValue(false), 0, 0],
  ['the client is not installed', () => vi.mocked(companionBridge.has_companion_exe).mockResolvedValue(false), 0, 1],
  ['the launch is refused', () => vi.mocked(cdesignVstart).mockResolvedValue(undefined), 1, 0],
  ['the launch service fails', () => vi.mocked(cdesignVstart).mockRejectedValue(new Error('down')), 1, 0],
  ['the answer names no launch id', () => vi.mocked(cdesignVstart).mockResolvedValue({ code: 200, data: {} }), 1, 0],
])('starts nothing and is free at once when %s', async (_, happens, asked, told) => {
  happens()
  await openProject(project)
  expect(cdesignVstart).toHaveBeenCalledTimes(asked)
  expect(mustConfirm).toHaveBeenCalledTimes(told)
  expect(started()).toEqual([])
})

test('says so when the system refuses to start the client, and is free at once', async () => {
  vi.mocked(askDesktop).mockResolvedValue(false)
  await openProject(project)
  expect(toast).toHaveBeenCalledExactlyOnceWith('error', '绘境软件启动失败')
})

test('tells why a project may not be opened', async () => {
  vi.mocked(cdesignVstart).mockResolvedValue({ code: 198, message: '项目已关闭' })
  await openProject(project)
  expect(toast).toHaveBeenCalledExactlyOnceWith('error', '项目已关闭')
  expect(started()).toEqual([])
})
