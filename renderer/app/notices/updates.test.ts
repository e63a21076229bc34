// @vitest-environment jsdom
import { expect, test, vi } from 'vitest'
import type { DesktopBridge } from '#contract/bridge'
import type { UpdateMessage } from '#contract/system'
import { bus } from '@/core/bus'
import { hasTyped, mayEnd } from '@/session/pages/leaving'
import { followUpdates } from './updates'

vi.mock('@/session/pages/leaving')
vi.mock('@/session/pages/otherWindows', () => ({ lossElsewhere: async () => [] }))

test('an update is announced until it is being fetched, and again when that has failed', async () => {
  vi.spyOn(console, 'error').mockReturnValue()
  // Keeps the listener of each channel, so that the test can speak in place of the main process.
  const listeners = new Map<string, (payload: unknown) => void>()
  const listen: DesktopBridge['listen'] = (channel, listener) => {
    listeners.set(channel, listener)
    return () => undefined
  }
  const request = vi.fn<DesktopBridge['request']>()
  window.desktop = { listen, request } as Partial<DesktopBridge> as DesktopBridge
  const announced = vi.fn()
  bus.on('updateNotice', announced)
  const hide = vi.fn<() => void>()
  const progress = followUpdates(hide)
  const hear = (state: UpdateMessage['state'], msg: unknown = '') => listeners.get('update-msg')!({ state, msg })

  // State 1 announces the update and state 3 marks it as being fetched, so the second 1 stays
  // silent. State 0 between them changes neither the mark nor the percentage.
  hear(1)
  hear(3, { percent: 12.34 })
  hear(0)
  hear(1)
  expect(progress).toEqual({ percentage: 12.3, status: undefined })
  expect(announced).toHaveBeenCalledExactlyOnceWith(false)

  // Whoever stays with what they have typed hears of it again later.
  vi.mocked(hasTyped).mockReturnValueOnce(true)
  // Permission is refused only if `hide` was called before the question. Were the progress still
  // showing, this would answer true and the install would be requested, failing the check below.
  vi.mocked(mayEnd).mockImplementationOnce(async () => hide.mock.calls.length === 0)
  hear(4)
  await vi.waitFor(() => expect(mayEnd).toHaveBeenCalledOnce())
  expect(request).not.toHaveBeenCalled()
  // The refusal has cleared the mark of fetching, so the same update is announced a second time.
  hear(1)
  expect(announced).toHaveBeenCalledTimes(2)
  vi.mocked(mayEnd).mockResolvedValue(true)
  hear(4)
  // Nothing is typed now, so `install` first awaits the other windows; the request therefore comes
  // later than `hear` returns.
  await vi.waitFor(() => expect(request).toHaveBeenCalledWith('confirm-update', undefined))

  hear(-1)
  expect(progress.status).toBe('exception')
  hear(1)
  expect(announced).toHaveBeenCalledTimes(3)
})
