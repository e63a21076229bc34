// @vitest-environment jsdom
import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, expect, test, vi } from 'vitest'
import { ref } from 'vue'
import type { ImUser } from '#contract/records/account'
import type { ChatConversation, ChatMessage } from '#contract/records/chat'
import { bus } from '@/core/bus'
import { invalidTokens, messaging } from '@/core/messaging'
import { ask, toast } from '@/core/prompts'
import { RequestFailure } from '@/core/request'
import { groupMembers } from '@/services/accountImApi'
import { useAccount } from './account'
import { useConversations } from './conversations'
import { router } from './pages/router'

vi.mock('@/core/messaging')
vi.mock('@/core/prompts')
vi.mock('@/services/accountImApi')
// A mocked one tells nobody that it has changed, and stores of former tests would hear of a shared one.
beforeEach(() => void Object.assign(messaging, { ended: ref<number>() }))

/**
 * Only the fields that these tests need are filled in, hence the cast; latest can add a notice to
 * the last message.
 */
const conversation = (conversationType: 1 | 3 | 6, targetId: string, unread: number, latest: object = {}) =>
  ({
    conversationType,
    targetId,
    unreadMessageCount: unread,
    latestMessage: { targetId, content: {}, ...latest },
  }) as unknown as ChatConversation

/**
 * A Quit with direction 1 is the user's own leaving, and with 2 somebody else's.
 */
const notice = (operation: string, messageDirection: 1 | 2, ...targetUserDisplayNames: string[]) => ({
  messageDirection,
  content: { operation, data: { targetUserDisplayNames } },
})

test('the window knows what is unread and what the groups said last, and follows what arrives', async () => {
  // Set before the store connects, so that the wait for the second reading of the conversations
  // can be stepped through by hand.
  vi.useFakeTimers()
  setActivePinia(createPinia())
  const listed = [
    conversation(6, 'notice', 50),
    conversation(3, 'left', 9, notice('Quit', 1, '书瑶')),
    conversation(3, 'a', 2),
    conversation(1, 'friend', 1),
    conversation(3, 'b', 0),
    conversation(3, 'c', 4),
  ]
  vi.mocked(messaging.conversations).mockResolvedValue(listed)
  const conversations = useConversations()
  await conversations.connect()
  // That is 2 + 1 + 0 + 4. The 50 of type 6 and the 9 of the group that was left don't count.
  expect(conversations.unreadTotal).toBe(7)
  // The third group, c, isn't among them although it has unread messages, nor is the private
  // conversation.
  expect(conversations.latestGroupMessages?.map(({ targetId }) => targetId)).toEqual(['a', 'b'])
  expect(vi.mocked(messaging.remove).mock.calls.map(([{ targetId }]) => targetId)).toEqual(['left'])

  const heard = vi.fn<(messages: ChatMessage[]) => void>()
  bus.on('messages', heard)
  vi.mocked(messaging.conversations).mockResolvedValue([conversation(3, 'd', 3)])
  // Calls the listener that the store gave to messaging, with an empty batch. The bus passes it on
  // at once, while the total follows only after the timer.
  vi.mocked(messaging.listen).mock.lastCall![0]([])
  expect(heard).toHaveBeenCalledOnce()
  await vi.advanceTimersByTimeAsync(500)
  expect(conversations.unreadTotal).toBe(3)

  // The next start shows the last ones until messaging answers.
  setActivePinia(createPinia())
  // Nothing connects this second store, so d must have been kept outside the first one.
  expect(useConversations().latestGroupMessages?.map(({ targetId }) => targetId)).toEqual(['d'])
})

test('a group ends for who has left it or was removed, and for nobody else', async () => {
  setActivePinia(createPinia())
  // The notices name people by nickname, so this decides which of them may concern the user.
  useAccount().userInfo = { nickname: '书瑶' } as ImUser
  vi.mocked(messaging.conversations).mockResolvedValue([
    conversation(3, 'left', 0, notice('Quit', 1, '书瑶')),
    conversation(3, 'another left', 3, notice('Quit', 2, '明远')),
    conversation(3, 'removed', 0, notice('Kicked', 2, '明远', '书瑶')),
    conversation(3, 'another removed', 2, notice('Kicked', 2, '明远')),
    conversation(3, 'a namesake removed', 1, notice('Kicked', 1, '书瑶')),
  ])
  // A nickname alone proves nothing: two of the Kicked notices name the user's, but only the group
  // called removed refuses its members, and only that one goes.
  vi.mocked(groupMembers).mockImplementation(async (id) => {
    if (id === 'removed') throw new RequestFailure('', 'Only group member can get group member info.')
    return { code: 200 }
  })
  const conversations = useConversations()
  await conversations.refresh()
  expect(conversations.list.map(({ targetId }) => targetId)).toEqual([
    'another left',
    'another removed',
    'a namesake removed',
  ])
})

test('a line that has ended is put up again when the user wishes, and asked for over no other sign-in', async () => {
  setActivePinia(createPinia())
  // Called for its effect: once created, the store follows messaging.ended, without a connect.
  useConversations()
  const connect = vi.spyOn(messaging, 'connect').mockClear()
  // The first question is accepted and puts the line up again; the second is declined, so connect
  // stays at one call.
  const answers = [true, false]
  vi.mocked(ask).mockImplementation(async () => answers.shift()!)
  messaging.ended.value = 31010
  await vi.waitFor(() => expect(connect).toHaveBeenCalledOnce())
  // Assigning 31010 over 31010 would be no change to a ref, so undefined comes between. Both
  // assignments run without a pause, so the store has to hear each one synchronously.
  messaging.ended.value = undefined
  messaging.ended.value = 31010
  await vi.waitFor(() => expect(ask).toHaveBeenCalledTimes(2))
  const { until } = vi.mocked(ask).mock.lastCall![1]!
  expect(until?.aborted).toBe(false)
  // Another end code aborts the signal that came with the last question and raises no new one. The
  // abort is checked right after the assignment, with no wait.
  messaging.ended.value = 2
  expect(until?.aborted).toBe(true)
  expect(ask).toHaveBeenCalledTimes(2)
  expect(connect).toHaveBeenCalledOnce()
})

test('an expired token leads to the sign-in page, before anybody tries it again', async () => {
  setActivePinia(createPinia())
  // Mocked, the list has become empty.
  invalidTokens.push(31020)
  const conversations = useConversations()
  let arrive = () => {}
  // The navigation stays pending until arrive is called, so the test can look at the moment
  // between the move to the login page and the failure.
  const push = vi.spyOn(router, 'push').mockReturnValue(new Promise((done) => (arrive = () => done(undefined))))
  // The failure shows twice, as in order: ended is set while connect still runs, then the call
  // rejects.
  vi.spyOn(messaging, 'connect').mockImplementationOnce(async () => {
    messaging.ended.value = 31020
    throw new Error('refused')
  })
  const failed = vi.fn()
  // The catch is attached at once, so the rejection is recorded and connecting itself can be
  // awaited without throwing.
  const connecting = conversations.connect().catch(failed)
  await vi.waitFor(() => expect(push).toHaveBeenCalledExactlyOnceWith('/login'))
  expect(vi.mocked(toast).mock.lastCall).toEqual(['warning', 'token无效，请重新登录'])
  // The caller of connect hears of the failure only when the login page has been reached; told
  // earlier, it could try again with the same token.
  expect(failed).not.toHaveBeenCalled()
  arrive()
  await connecting
  expect(failed).toHaveBeenCalledOnce()
})
