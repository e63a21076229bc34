// @vitest-environment jsdom
import { createPinia, setActivePinia } from 'pinia'
import { expect, test, vi } from 'vitest'
import type { ChatConversation, ChatMessage } from '#contract/records/chat'
import { bus } from '@/core/bus'
import { messaging } from '@/core/messaging'
import { useConversations } from './conversations'

vi.mock('@/core/messaging')

const conversation = (conversationType: 1 | 3 | 6, targetId: string, unread: number, operation?: string) =>
  ({
    conversationType,
    targetId,
    unreadMessageCount: unread,
    latestMessage: { targetId, content: { operation } },
  }) as unknown as ChatConversation

test('the window knows what is unread and what the groups said last, and follows what arrives', async () => {
  vi.useFakeTimers()
  setActivePinia(createPinia())
  const listed = [
    conversation(6, 'notice', 50),
    conversation(3, 'left', 9, 'Quit'),
    conversation(3, 'a', 2),
    conversation(1, 'friend', 1),
    conversation(3, 'b', 0),
    conversation(3, 'c', 4),
  ]
  vi.mocked(messaging.conversations).mockResolvedValue(listed)
  const conversations = useConversations()
  await conversations.connect()
  expect(conversations.unreadTotal).toBe(7)
  expect(conversations.latestGroupMessages?.map(({ targetId }) => targetId)).toEqual(['a', 'b'])
  expect(vi.mocked(messaging.remove).mock.calls.map(([{ targetId }]) => targetId)).toEqual(['left'])

  const heard = vi.fn<(messages: ChatMessage[]) => void>()
  bus.on('messages', heard)
  vi.mocked(messaging.conversations).mockResolvedValue([conversation(3, 'd', 3)])
  vi.mocked(messaging.listen).mock.lastCall![0]([])
  expect(heard).toHaveBeenCalledOnce()
  await vi.advanceTimersByTimeAsync(500)
  expect(conversations.unreadTotal).toBe(3)

  // The next start shows the last ones until messaging answers.
  setActivePinia(createPinia())
  expect(useConversations().latestGroupMessages?.map(({ targetId }) => targetId)).toEqual(['d'])
})
