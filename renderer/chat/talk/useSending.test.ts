// @vitest-environment jsdom
import { beforeEach, expect, test, vi } from 'vitest'
import type { ChatMessage, ConversationId } from '#contract/records/chat'
import type { Project } from '#contract/records/project'
import { bus } from '@/core/bus'
import { messaging } from '@/core/messaging'
import { toast } from '@/core/prompts'
import { endRunningCalls } from '@/core/request'
import { draftOf, isComposing, setDraft } from './drafts'
import { useSending } from './useSending'

vi.mock('@/core/messaging')
vi.mock('@/core/prompts')

const friend: ConversationId = { conversationType: 1, targetId: 'friend' }
const sent = vi.fn()
const { sendText, sendDraft, sendPicture, sendProject } = useSending(sent)
/**
 * Once a send is answered with this id, the drafts know it and pass over later arrivals that carry
 * it.
 */
const taken = { messageUId: '1' } as ChatMessage

beforeEach(() => {
  vi.useFakeTimers()
  vi.clearAllMocks()
  // Vitest runs the returned function after each test; pending timers finish there before the real
  // ones come back.
  return async () => {
    await vi.runAllTimersAsync()
    vi.useRealTimers()
  }
})

/** Answers when the test wants it to. */
function holdAnswer() {
  // The Promise runs its executor at once, so these empty functions are replaced before answer is
  // returned.
  let answer = { resolve: (_message: ChatMessage) => {}, reject: (_failure: Error) => {} }
  const promise = new Promise<ChatMessage>((resolve, reject) => (answer = { resolve, reject }))
  vi.mocked(messaging.sendText).mockReturnValueOnce(promise)
  return answer
}
/**
 * Direction 1 makes it the user's own message, the kind that can settle a draft. The default id
 * '2' is never answered for, so it can arrive repeatedly.
 */
const arrive = (content: string, messageUId = '2') =>
  bus.emit('messages', [{ ...friend, messageDirection: 1, messageUId, content: { content } } as unknown as ChatMessage])

test('a text is sent trimmed and once, and leaves the field to what is typed next', async () => {
  const answer = holdAnswer()
  setDraft(friend, '您好\n')
  const first = sendDraft(friend)
  // The first call is still unanswered, and this one must not send the text again.
  await sendDraft(friend)
  // Typed while 您好 is on its way, this must outlast the answer.
  setDraft(friend, '还有')
  answer.resolve(taken)
  await first
  expect(vi.mocked(messaging.sendText).mock.calls).toEqual([[friend, '您好']])
  expect(sent).toHaveBeenCalledExactlyOnceWith(taken)
  expect(draftOf(friend)).toBe('还有')
})

test('what could not be sent comes back in its order, and goes again when it arrives after all', async () => {
  const answers = ['一', '二'].map((text) => {
    const answer = holdAnswer()
    setDraft(friend, text)
    void sendDraft(friend)
    return answer
  })
  // An input method is writing: its field takes nothing else.
  isComposing.value = true
  // Both texts fail now, but their return waits for isComposing to become false, so the field is
  // still empty below.
  for (const { reject } of answers) reject(new Error('refused'))
  await vi.advanceTimersByTimeAsync(0)
  expect(draftOf(friend)).toBe('')
  setDraft(friend, '三')
  isComposing.value = false
  await vi.advanceTimersByTimeAsync(0)
  // Texts that came back stand in the order they were sent, before 三, which was typed since.
  expect(draftOf(friend)).toBe('一\n二\n三')

  // The same words, sent before and heard once more after the outage.
  arrive('二', taken.messageUId)
  expect(draftOf(friend)).toBe('一\n二\n三')
  // Under an unknown id the arrival settles 二: it is cut out, and 一 and 三 close up.
  arrive('二')
  expect(draftOf(friend)).toBe('一\n三')
  // The draft still begins with 一, so that text still counts as returned. When it arrives, one
  // character is cut off and 下午 stays, though it was typed right behind it.
  setDraft(friend, '一下午\n三')
  arrive('一')
  expect(draftOf(friend)).toBe('下午\n三')
})

test('what arrives after all leaves the words that it was sent anew with', async () => {
  vi.mocked(messaging.sendText).mockRejectedValue(new Error('no line'))
  setDraft(friend, '在吗')
  await sendDraft(friend)
  // Sending the returned text with a new line behind it makes one text of both, in place of the
  // first.
  setDraft(friend, `${draftOf(friend)}\n沙发到了`)
  await sendDraft(friend)
  // The joined text starts with 在吗 and a line break, so these three characters are cut and 沙发到了 is
  // left.
  arrive('在吗')
  expect(draftOf(friend)).toBe('沙发到了')
  arrive('沙发到了')
  expect(draftOf(friend)).toBe('')
})

test('a kept phrase takes the draft along, which comes back alone; blanks send nothing', async () => {
  setDraft(friend, '方案好了')
  const refused = holdAnswer()
  const phrase = sendText(friend, '稍后回复您。')
  refused.reject(new Error('refused'))
  await phrase
  // The phrase itself doesn't come back, as it was never in the field.
  expect(draftOf(friend)).toBe('方案好了')

  vi.mocked(messaging.sendText).mockResolvedValue(taken)
  await sendText(friend, '稍后回复您。')
  expect(draftOf(friend)).toBe('')

  // A draft of blanks is emptied without a call, so the count stays at the two phrases.
  setDraft(friend, ' \n')
  await sendDraft(friend)
  expect(draftOf(friend)).toBe('')
  expect(messaging.sendText).toHaveBeenCalledTimes(2)
})

test('phrases and projects go also while a text is on its way, and a project leaves the draft alone', async () => {
  // This answer is never given, so the first text stays on its way throughout the test.
  holdAnswer()
  setDraft(friend, '一')
  void sendDraft(friend)
  vi.mocked(messaging.sendText).mockResolvedValue(taken)
  vi.mocked(messaging.sendProject).mockResolvedValue(taken)
  expect(await sendText(friend, '二')).toBe(true)
  setDraft(friend, '写到一半')
  await sendProject(friend, { id: 7, name: '林间小屋' } as Project)
  // The phrase and the project were answered; the held text was not.
  expect(sent).toHaveBeenCalledTimes(2)
  expect(draftOf(friend)).toBe('写到一半')
})

test('a picture that is still being prepared goes with its sign-in', async () => {
  // This fetch takes 100 milliseconds and then fails if its signal was aborted meanwhile.
  const prepare = vi.spyOn(window, 'fetch').mockImplementation(async (_, given) => {
    await new Promise((ready) => setTimeout(ready, 100))
    given?.signal?.throwIfAborted()
    return new Response('thumbnail')
  })
  vi.mocked(messaging.sendPicture).mockResolvedValue(taken)
  const picture = sendPicture(friend, 'http://files/a.jpg')
  // Ends the calls while the picture is still being fetched, so sendPicture gives false once the
  // 100 milliseconds are over.
  endRunningCalls()
  await vi.advanceTimersByTimeAsync(100)
  expect(await picture).toBe(false)

  // It has arrived, and is being made small here.
  const whole = { ok: true, blob: async () => (endRunningCalls(), new Blob(['thumbnail'])) } as unknown as Response
  // Here the calls end while the body is read, after fetch itself has answered, so an aborted
  // fetch alone can't account for the false.
  prepare.mockResolvedValueOnce(whole)
  expect(await sendPicture(friend, 'http://files/a.jpg')).toBe(false)
  // Neither attempt reached the provider, and the user was shown no message about it.
  expect([messaging.sendPicture, toast].map((call) => vi.mocked(call).mock.calls)).toEqual([[], []])

  // Ending the calls struck those that were running; a picture begun afterwards goes out as usual.
  void sendPicture(friend, 'http://files/a.jpg')
  await vi.advanceTimersByTimeAsync(100)
  expect(messaging.sendPicture).toHaveBeenCalledOnce()
  prepare.mockRestore()
})
