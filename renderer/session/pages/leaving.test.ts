// @vitest-environment jsdom
import { mount } from '@vue/test-utils'
import { expect, test, vi } from 'vitest'
import { defineComponent, h, ref } from 'vue'
import { countAsChanging, isChanging } from '@/core/runningChanges'
import { countError } from '@/core/failing'
import { tellUnsaved, useUnsavedBelow } from '@/core/forms/unsaved'
import { ask } from '@/core/prompts'
import { endRunningCalls } from '@/core/request'
import { drafts } from '../drafts'
import { countAsSending, leaveFreely, mayEnd, mayLeave, mayReload, useLeaving } from './leaving'

vi.mock('@/core/prompts', () => ({ ask: vi.fn() }))
// Runs the work directly, so that waiting depends on the changes and messages alone.
vi.mock('@/core/underVeil', () => ({ underVeil: (_: string, work: () => unknown) => work() }))
// Nothing is lost in other windows, so `mayEnd` decides by this one.
vi.mock('./otherWindows', () => ({ lossElsewhere: async () => [] }))

test('a page is asked about once, and only while it would lose something', async () => {
  const typed = ref(false)
  const Form = defineComponent(() => {
    tellUnsaved(() => typed.value)
    return () => null
  })
  /** Knows about its forms by itself, as pages with lists beside them do. */
  const Part = defineComponent(() => {
    // What the form tells must still reach `useLeaving` further up, past this nearer listener.
    useUnsavedBelow()
    return () => h(Form)
  })
  const page = mount(() => h(defineComponent(() => (useLeaving(), () => h(Part)))))
  expect(await mayLeave()).toBe(true)

  typed.value = true
  vi.mocked(ask).mockResolvedValue(false)
  // Both calls share the pending `question`, so one answer serves them.
  expect(await Promise.all([mayLeave(), mayLeave()])).toEqual([false, false])
  // `free` is above zero while the callback runs, so `mayLeave` returns before it looks at the
  // form.
  expect(await leaveFreely(mayLeave)).toBe(true)
  expect(ask).toHaveBeenCalledOnce()

  // A save was on its way, and ended well while the question stood.
  vi.mocked(ask).mockImplementation(
    (_, { until } = {}) => new Promise((answer) => until?.addEventListener('abort', () => answer(false))),
  )
  const question = mayLeave()
  await vi.waitFor(() => expect(ask).toHaveBeenCalledTimes(2))
  // The question is withdrawn with the answer false, yet `mayLose` returns true because nothing is
  // left to lose.
  typed.value = false
  expect(await question).toBe(true)

  // It ended well just before the question would be put.
  typed.value = true
  // This timer is set before the one in `mayLose`, so it fires first and `isThere` is already
  // false when the question is due.
  setTimeout(() => (typed.value = false))
  expect(await mayLeave()).toBe(true)
  expect(ask).toHaveBeenCalledTimes(2)

  // A lost sign-in gives nothing up.
  typed.value = true
  const covered = mayLeave()
  await vi.waitFor(() => expect(ask).toHaveBeenCalledTimes(3))
  // The question closes here too, but `typed` is still true, so the same false answer now keeps
  // the page.
  endRunningCalls({ goesOn: true })
  expect(await covered).toBe(false)

  // Disposing the scope takes the page out of `passing`, so the text still marked as typed no
  // longer counts.
  page.unmount()
  expect(await mayLeave()).toBe(true)
})

test('a half-written message waits for its user, but the end of the program would lose it', async () => {
  vi.mocked(ask).mockReset().mockResolvedValueOnce(false)
  drafts.set('4003 1 im-4005', '沙发')
  // Without `endsDrafts` the draft isn't counted and nothing is asked; with it, the one question
  // is answered with false.
  expect([await mayEnd({ endsRented: true }), await mayEnd({ endsDrafts: true })]).toEqual([true, false])
  expect(ask).toHaveBeenCalledExactlyOnceWith(['确认放弃未发送的消息吗?'], expect.anything())

  // A page was being given up when the end of the program came.
  let giveUp: (isGivenUp: boolean) => void = () => {}
  vi.mocked(ask)
    .mockReturnValueOnce(new Promise((answer) => (giveUp = answer)))
    .mockResolvedValueOnce(false)
  const typed = ref(true)
  mount(() => h(defineComponent(() => (useLeaving(), tellUnsaved(() => typed.value), () => null))))
  const leaves = mayLeave()
  await vi.waitFor(() => expect(ask).toHaveBeenCalledTimes(2))
  // `mayEnd` waits for the page's question, then puts its own about the draft set above. Sharing
  // the first answer would let the program end.
  const ends = mayEnd({ endsDrafts: true })
  giveUp(true)
  expect(await Promise.all([leaves, ends])).toEqual([true, false])
  typed.value = false
})

test('the window is made anew once all is stored, unless the user has read of an error or a change takes too long', async () => {
  vi.useFakeTimers()
  vi.mocked(ask).mockClear()
  const reloadDuring = async (seconds: number, end = () => {}) => {
    void countAsChanging(new Promise((done) => setTimeout(done, seconds * 1000)).then(end))
    // Called before the clock moves, so that `markErrors` has its mark before `end` counts an
    // error.
    const mayGo = mayReload()
    await vi.advanceTimersByTimeAsync(15_000)
    return mayGo
  }
  // Both changes end within the wait; the counted error alone makes the second answer false,
  // without a question.
  expect([await reloadDuring(5), await reloadDuring(5, countError)]).toEqual([true, false])
  expect(ask).not.toHaveBeenCalled()
  vi.mocked(ask).mockResolvedValueOnce(false)
  // Twelve seconds outlast the wait, so the change is still running when the question is put.
  expect(await reloadDuring(12)).toBe(false)
  expect(ask).toHaveBeenCalledExactlyOnceWith(['更改还在保存，确认放弃吗?'], expect.anything())
  vi.useRealTimers()
})

test('pictures on their way to somebody are waited for, and asked about when that takes long', async () => {
  vi.useFakeTimers()
  vi.mocked(ask).mockClear()
  let arrive = () => {}
  const send = () => void countAsSending(new Promise<void>((sent) => (arrive = sent)))
  send()
  // Messages are counted apart from changes, so whoever waits only for storing isn't held up by
  // them.
  expect(isChanging()).toBe(false)
  setTimeout(arrive, 5000)
  const soon = mayEnd()
  await vi.advanceTimersByTimeAsync(5000)
  // The message left the set when it arrived during the wait, so `losses` is empty and nobody is
  // asked.
  expect([await soon, vi.mocked(ask).mock.calls]).toEqual([true, []])

  send()
  vi.mocked(ask).mockResolvedValueOnce(false)
  const late = mayEnd()
  // This message never arrives: the time limit wins the race in `workEnds`, and the message still
  // in the set is asked about.
  await vi.advanceTimersByTimeAsync(11_000)
  expect(await late).toBe(false)
  expect(ask).toHaveBeenCalledExactlyOnceWith(['消息还在发送，确认放弃吗?'], expect.anything())

  vi.mocked(ask).mockResolvedValueOnce(false)
  // `cutOff` skips the wait, so the same unsent message is asked about without the clock moving
  // on.
  const atOnce = mayEnd({ cutOff: true })
  await vi.advanceTimersByTimeAsync(0)
  expect(await atOnce).toBe(false)
  vi.useRealTimers()
})
