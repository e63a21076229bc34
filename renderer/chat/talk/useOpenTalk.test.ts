// @vitest-environment jsdom
import { createPinia, setActivePinia } from 'pinia'
import { expect, test, vi } from 'vitest'
import { effectScope } from 'vue'
import type { ChatMessage } from '#contract/records/chat'
import { bus } from '@/core/bus'
import { messaging } from '@/core/messaging'
import { getProjectByImGroupId } from '@/services/accountImApi'
import { uploadTo } from '@/services/uploads'
import type { Talk } from './talk'
import { useOpenTalk } from './useOpenTalk'

vi.mock('@/core/messaging')
vi.mock('@/services/accountImApi')
vi.mock('@/services/uploads')

const friend: Talk = { conversationType: 1, targetId: 'friend', name: '明远', portraitUri: '' }
const other: Talk = { ...friend, targetId: 'other' }

/** Looks at a conversation on a page of its own. */
function visit(talk: Talk) {
  // An effect scope stands in for a component: stopping it ends the watchers, as leaving the page
  // would.
  const page = effectScope()
  const chat = page.run(useOpenTalk)!
  chat.open(talk)
  return { chat, leave: () => page.stop() }
}

test('a picture stands in its own conversation also when its page was left and opened anew meanwhile', async () => {
  setActivePinia(createPinia())
  vi.mocked(messaging.conversations).mockResolvedValue([])
  vi.mocked(messaging.history).mockResolvedValue({ list: [], hasMore: false })
  // A rejected lookup counts as having no project, so no card is sent.
  vi.mocked(getProjectByImGroupId).mockRejectedValue(new Error('It has none.'))
  // The conversation's own fields in the answer let each page's history decide whether the message
  // belongs to it.
  vi.mocked(messaging.sendPicture).mockResolvedValue({ ...friend, messageUId: '1' } as unknown as ChatMessage)
  vi.spyOn(window, 'fetch').mockResolvedValue(new Response('thumbnail'))
  // The promise below puts its resolve here at once, so the upload hangs until the test calls
  // store.
  let store = (_file: { url: string }) => {}
  vi.mocked(uploadTo).mockReturnValue(new Promise((resolve) => (store = resolve)))

  const first = visit(friend)
  const sending = first.chat.sendChosen(friend, new File([], '客厅.png'))
  first.leave()
  const [back, elsewhere] = [visit(friend), visit(other)]
  // The upload was begun on the page that was left, yet the new page of the same conversation
  // counts it.
  expect(back.chat.uploading).toBe(1)
  store({ url: 'http://files/a.png' })
  await sending
  // The picture gets here over the bus as messageSent, since the history loaded from the provider
  // is empty.
  await vi.waitFor(() => expect(back.chat.history.records).toHaveLength(1))
  expect([back.chat.uploading, elsewhere.chat.history.records]).toEqual([0, []])
  back.leave()
  elsewhere.leave()
})

test('what arrives in the open conversation counts as read, and the user’s own from another device needs no mark', async () => {
  setActivePinia(createPinia())
  vi.mocked(messaging.history).mockResolvedValue({ list: [], hasMore: false })
  const { chat, leave } = visit(friend)
  const markRead = vi.spyOn(messaging, 'markRead')
  // Opening loads the history and marks it read; that call must be over and cleared before
  // arrivals are counted.
  await vi.waitFor(() => expect(markRead).toHaveBeenCalled())
  markRead.mockClear()
  // The direction serves as the id too, so the two messages aren't merged into one.
  const arrive = (messageDirection: 1 | 2) =>
    bus.emit('messages', [{ ...friend, messageUId: String(messageDirection), messageDirection, content: {} } as never])
  arrive(1)
  expect(markRead).not.toHaveBeenCalled()
  arrive(2)
  // Direction 2 is a message from the partner, and exactly one mark follows it.
  expect(markRead).toHaveBeenCalledExactlyOnceWith(friend)
  expect(chat.history.records).toHaveLength(2)
  leave()
})
