import { expect, test, vi } from 'vitest'
import { messaging } from './messaging'

const provider = vi.hoisted(() => ({ sendMessage: vi.fn(), TextMessage: Object }))
vi.mock('@rongcloud/imlib-next', () => ({
  ...provider,
  init: () => {},
  addEventListener: () => {},
  LogL: {},
  Events: {},
  ConversationType: {},
}))

test('a message that gets no answer holds the next one up for a moment only', async () => {
  vi.stubGlobal('window', { desktop: { endpoints: { production: {} } } })
  vi.useFakeTimers()
  provider.sendMessage.mockReturnValueOnce(new Promise(() => {})).mockResolvedValue({ code: 0 })
  const friend = { conversationType: 1 as const, targetId: 'friend' }
  for (const text of ['一', '二']) void messaging.sendText(friend, text)
  await vi.advanceTimersByTimeAsync(4000)
  expect(provider.sendMessage).toHaveBeenCalledTimes(1)
  await vi.advanceTimersByTimeAsync(2000)
  expect(provider.sendMessage).toHaveBeenCalledTimes(2)
  vi.useRealTimers()
})
