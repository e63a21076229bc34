// @vitest-environment jsdom
import { beforeEach, expect, test, vi } from 'vitest'
import type { ChatMessage, ConversationId } from '#contract/records/chat'
import { bus } from '@/core/bus'
import { messaging } from '@/core/messaging'
import { toast } from '@/core/prompts'
import { endRunningCalls } from '@/core/request'
import { draftOf, setDraft } from './drafts'
import { useSending } from './useSending'

vi.mock('@/core/messaging')
vi.mock('@/core/prompts')

const friend: ConversationId = { conversationType: 1, targetId: 'friend' }
const sent = vi.fn()
const { sendText, sendPicture } = useSending(sent)
const taken = { messageUId: '1' } as ChatMessage

beforeEach(() => {
  vi.useFakeTimers()
  vi.clearAllMocks()
  return async () => {
    await vi.runAllTimersAsync()
    vi.useRealTimers()
  }
})

test('a text is sent trimmed and once, and only what was typed since stays', async () => {
  let take = (_message: ChatMessage) => {}
  vi.mocked(messaging.sendText).mockReturnValue(new Promise((resolve) => (take = resolve)))
  setDraft(friend, '您好\n')
  const first = sendText(friend, draftOf(friend))
  await sendText(friend, draftOf(friend))
  setDraft(friend, '您好\n还有')
  take(taken)
  await first
  expect(vi.mocked(messaging.sendText).mock.calls).toEqual([[friend, '您好']])
  expect(sent).toHaveBeenCalledExactlyOnceWith(taken, friend)
  expect(draftOf(friend)).toBe('还有')
})

test('a refused text stays; a kept phrase takes the draft along; blanks send nothing', async () => {
  vi.mocked(messaging.sendText).mockRejectedValueOnce(new Error('refused'))
  setDraft(friend, '方案好了')
  await sendText(friend, '方案好了')
  expect(draftOf(friend)).toBe('方案好了')
  // It had been taken after all.
  const own = { ...friend, messageDirection: 1, content: { content: '方案好了' } } as unknown as ChatMessage
  bus.emit('messages', [own])
  expect(draftOf(friend)).toBe('')

  vi.mocked(messaging.sendText).mockResolvedValue(taken)
  await sendText(friend, '稍后回复您。')
  expect(draftOf(friend)).toBe('')

  setDraft(friend, ' \n')
  await sendText(friend, draftOf(friend))
  expect(draftOf(friend)).toBe('')
  expect(messaging.sendText).toHaveBeenCalledTimes(2)
})

test('a provider that does not answer keeps nobody from writing for more than a second', async () => {
  vi.mocked(messaging.sendText).mockReturnValue(new Promise(() => {}))
  void sendText(friend, '一')
  void sendText(friend, '二')
  await vi.advanceTimersByTimeAsync(1000)
  void sendText(friend, '三')
  expect(vi.mocked(messaging.sendText).mock.calls.map(([, text]) => text)).toEqual(['一', '三'])
})

test('a picture that is still being prepared goes with its sign-in', async () => {
  const prepare = vi.spyOn(window, 'fetch').mockImplementation(async (_, given) => {
    await new Promise((ready) => setTimeout(ready, 100))
    given?.signal?.throwIfAborted()
    return new Response('thumbnail')
  })
  vi.mocked(messaging.sendPicture).mockResolvedValue(taken)
  const picture = sendPicture(friend, 'http://files/a.jpg')
  endRunningCalls()
  await vi.advanceTimersByTimeAsync(100)
  expect(await picture).toBe(false)
  expect([messaging.sendPicture, toast].map((call) => vi.mocked(call).mock.calls)).toEqual([[], []])

  void sendPicture(friend, 'http://files/a.jpg')
  await vi.advanceTimersByTimeAsync(100)
  expect(messaging.sendPicture).toHaveBeenCalledOnce()
  prepare.mockRestore()
})
