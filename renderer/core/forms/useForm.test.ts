// @vitest-environment jsdom
import { createApp, defineComponent, h, nextTick, reactive, ref, toRef } from 'vue'
import { expect, test, vi } from 'vitest'
import { whileAsked } from '@/core/asked'
import { countAsChanging } from '@/core/runningChanges'
import { ask, toast } from '@/core/prompts'
import { NoAnswer } from '@/core/response'
import { useSaving, useSavingBelow } from './unsaved'
import { haveFormWait } from './uploading'
import { useForm } from './useForm'
import { useOneFile } from './useOneFile'
import { type UploadEntry, useUploadList } from './useUploadList'

// Without an answer set by a test, `ask` gives undefined, which is no agreement. Calls add up from
// test to test, so a test that counts them clears them first if earlier ones may have asked.
vi.mock('@/core/prompts', () => ({ ask: vi.fn(), toast: vi.fn() }))

const address = { name: '', phone: '' }
/**
 * Makes a form in a component of its own, since what `useForm` builds on needs a running setup.
 * `before` runs ahead of it, which the tests use for `useSavingBelow`, and `besides` runs once the
 * form is there. The `options` replace the default `save`, which succeeds.
 */
function form(
  options: Partial<Parameters<typeof useForm<typeof address, unknown>>[0]>,
  besides = () => {},
  before: () => unknown = () => {},
) {
  let made!: ReturnType<typeof useForm<typeof address, unknown>>
  const setup = () => {
    before()
    made = useForm({ fields: address, save: async () => ({ code: 200 }), ...options })
    besides()
    return () => null
  }
  // Mounting runs the setup at once, so `made` is set when the function returns.
  createApp({ setup }).mount(document.createElement('div'))
  return made
}

test('a refused save tells the reason, keeps what was typed, and can be repeated', async () => {
  const save = vi.fn(async () => ({ code: 200 }))
  const address = form({ save, done: '保存成功', failed: '保存失败' })
  address.fields.name = '陈思远'
  expect(address.changed).toBe(true)

  // An answer with another code than 200 is a refusal though the promise resolves, and its own
  // message is told. The thrown error below has no words for the user, so `failed` is told
  // instead.
  save.mockResolvedValueOnce({ code: 198, message: '手机号已存在' } as never)
  expect(await address.submit()).toBeUndefined()
  expect(toast).toHaveBeenLastCalledWith('error', '手机号已存在')
  save.mockRejectedValueOnce(new Error('offline'))
  await address.submit()
  expect(toast).toHaveBeenLastCalledWith('error', '保存失败')
  expect(address).toMatchObject({ changed: true, state: 'ready', fields: { name: '陈思远' } })

  // Two presses at once send one save. With the refused and the failed attempt that makes three.
  await Promise.all([address.submit(), address.submit()])
  expect(save).toHaveBeenCalledTimes(3)
  expect(toast).toHaveBeenLastCalledWith('success', '保存成功')
  expect(address.changed).toBe(false)
})

test('what may have been saved without an answer is saved again only by somebody who says so', async () => {
  const save = vi.fn(async () => ({ code: 200 })).mockRejectedValueOnce(new NoAnswer())
  const address = form({ save })
  await address.submit()
  expect(toast).toHaveBeenLastCalledWith('error', new NoAnswer().message)
  // A refusal of the second attempt leaves the first one as unknown as it was.
  save.mockResolvedValueOnce({ code: 198 })
  // The refused question sends nothing. The first agreement sends the attempt that gets code 198,
  // and the form must ask again after it. The second agreement succeeds.
  for (const agreed of [false, true, true]) {
    vi.mocked(ask).mockResolvedValueOnce(agreed)
    await address.submit()
  }
  await address.submit()
  // Once a save was answered with success, the last submit goes through without a question: three
  // questions, and four saves with the very first one.
  expect([vi.mocked(ask).mock.calls.length, save.mock.calls.length]).toEqual([3, 4])
})

test('a form that has waited elsewhere still knows of a save without an answer', async () => {
  const left = form({ save: vi.fn().mockRejectedValue(new NoAnswer()) })
  left.fields.name = '陈思远'
  await left.submit()
  const save = vi.fn(async () => ({ code: 200 }))
  const back = form({ save })
  // The detour through JSON shows that what `known` gives can be kept as text and still tells
  // `resume` about the lost answer.
  back.resume(JSON.parse(JSON.stringify(left.known())), { name: '林晓薇' })
  expect(back).toMatchObject({ changed: true, fields: { name: '林晓薇' } })
  vi.mocked(ask).mockClear().mockResolvedValueOnce(false)
  await back.submit()
  // The question was asked and refused, so the new form has sent nothing.
  expect([vi.mocked(ask).mock.calls.length, save.mock.calls.length]).toEqual([1, 0])
})

test.each([false, true])(
  'a record that is there is saved again without a question, also where its fields are sent alone: %s',
  async (repeatable) => {
    vi.mocked(ask).mockClear()
    const store = vi.fn<(record: object) => Promise<{ code: number }>>().mockResolvedValue({ code: 200 })
    store.mockRejectedValueOnce(new NoAnswer())
    const address = form({
      repeatable,
      // There are two ways to do without the question: the option `repeatable`, or a `save` that
      // lays its changes onto the record by `onto`. Laying the same changes on twice gives the
      // same record.
      save: (fields, changes) => store(repeatable ? fields : changes.onto({ name: '陈思远', phone: '' })),
    })
    await address.submit()
    await address.submit()
    expect([vi.mocked(ask).mock.calls.length, store.mock.calls.length]).toEqual([0, 2])
  },
)

test.each([true, false])(
  'what is corrected after a lost answer is saved, whether that had arrived: %s',
  async (hasArrived) => {
    let stored = { name: '预算十万。', phone: '980' }
    let isLost = true
    // Stands for a service whose answer gets lost: with `hasArrived` the record is stored before
    // the error, without it nothing is stored.
    const save: Parameters<typeof form>[0]['save'] = async (_, changes) => {
      const whole = changes.onto(stored)
      if (!isLost || hasArrived) stored = whole
      if (isLost) throw new NoAnswer()
      return { code: 200 }
    }
    const note = form({ load: async () => stored, save, texts: { name: 20 } })
    await vi.waitFor(() => expect(note.state).toBe('ready'))
    Object.assign(note.fields, { name: '预算十万，不含。', phone: '98' })
    await note.submit()
    // The phone is back at the value that was read. If 98 has arrived, that still has to be sent
    // as a change. In the text, the sentence sent before has to count as the former line, or both
    // versions of it would stay.
    Object.assign(note.fields, { name: '预算十万，不含家电。', phone: '980' })
    isLost = false
    await note.submit()
    expect(stored).toEqual({ name: '预算十万，不含家电。', phone: '980' })

    // From here on, it is others' again.
    stored = { ...stored, phone: '990' }
    await note.submit()
    // The answered save has settled the lost one. The form still holds 980 but hasn't changed it
    // since, so the 990 of somebody else stays.
    expect(stored.phone).toBe('990')
  },
)

test('a record that could not be loaded cannot be overwritten', async () => {
  const save = vi.fn()
  const load = vi.fn().mockRejectedValueOnce(new Error('offline')).mockResolvedValue({ name: '林晓薇' })
  const address = form({ load, save })
  // The first load is still on its way here, and a submit has to be held back then as well as
  // after the failure.
  await address.submit()
  await vi.waitFor(() => expect(address.state).toBe('failed'))
  await address.submit()
  expect(save).not.toHaveBeenCalled()
  await address.load()
  // The record has no phone, so that field keeps its start value. A freshly loaded record doesn't
  // count as changed.
  expect(address).toMatchObject({ state: 'ready', changed: false, fields: { name: '林晓薇', phone: '' } })
})

test('another record replaces the one before, whenever that answers', async () => {
  // Holds the loads in the order they were started: 0 is the one the form begins with by itself, 1
  // the one asked for below.
  const answers: ((record: object) => void)[] = []
  const address = form({ load: () => new Promise((done) => answers.push(done)) })
  void address.load()
  answers[1]!({ name: '林晓薇' })
  await vi.waitFor(() => expect(address.state).toBe('ready'))
  // The older load answers last and must be dropped, or its name and phone would replace the newer
  // record.
  answers[0]!({ name: '陈思远', phone: '138', note: '旧' })
  await new Promise((done) => setTimeout(done))
  expect(address.fields).toEqual({ name: '林晓薇', phone: '' })
})

test('a record read anew keeps what was typed, also when it does not arrive', async () => {
  const load = vi.fn().mockResolvedValueOnce({ name: '林晓薇', phone: '138' })
  const address = form({ load })
  await vi.waitFor(() => expect(address.state).toBe('ready'))
  address.fields.name = '陈思远'
  load.mockRejectedValueOnce(new Error('offline')).mockResolvedValueOnce({ name: '林小薇', phone: '139' })
  await address.refresh()
  // A failed refresh leaves the form usable, unlike a failed first load: the state stays ready and
  // the old phone remains.
  expect(address).toMatchObject({ state: 'ready', fields: { name: '陈思远', phone: '138' } })
  await address.refresh()
  // The phone wasn't touched, so it follows the record to 139, while the typed name stays and
  // still counts as a change.
  expect(address).toMatchObject({ changed: true, fields: { name: '陈思远', phone: '139' } })
})

test('what others have written in a text meanwhile stays; when it gets too long, nothing is saved and all of it shown', async () => {
  let stored = { name: '原文', phone: '' }
  const save: Parameters<typeof form>[0]['save'] = async (_, changes) => {
    stored = changes.onto(stored)
    return { code: 200 }
  }
  // The number is the longest text allowed for the field, line breaks included.
  const note = form({ load: async () => stored, save, texts: { name: 7 } })
  await vi.waitFor(() => expect(note.state).toBe('ready'))
  note.fields.name = '原文\n甲'
  stored = { name: '原文\n乙', phone: '138' }
  await note.submit()
  // Six characters with the two line breaks, so it still fits into seven. The line of the others
  // comes before the own one.
  expect(stored).toEqual({ name: '原文\n乙\n甲', phone: '138' })

  // Merged with the stored text this gives 原文, 乙, 甲 and 丙 on four lines, which is eight characters
  // and one too many.
  note.fields.name = '原文\n甲\n丙'
  expect(await note.submit()).toBeUndefined()
  expect(toast).toHaveBeenLastCalledWith('error', '与他人的修改合并后超过7字，请删减后再保存')
  expect([stored.name, note.fields.name, note.changed]).toEqual(['原文\n乙\n甲', '原文\n乙\n甲\n丙', true])
  // From here the merged text has to be measured against the stored one. If "原文\n甲" still counted
  // as the former text, 乙 would be an addition on both sides at different places and come out
  // twice.
  note.fields.name = '乙\n甲\n丙'
  await note.submit()
  expect(stored.name).toBe('乙\n甲\n丙')
})

test('a form that is being saved stays, but nobody waits for longer than ten seconds', async () => {
  vi.useFakeTimers()
  let answer!: (answer: { code: number }) => void
  const beside = { saving: undefined as ReturnType<typeof useSavingBelow> | undefined }
  // `countAsChanging` marks the call as a running change. Without it the warning about an unknown
  // result would not be told.
  const save = () => countAsChanging(new Promise<{ code: number }>((done) => (answer = done)))
  const options = { save, ask: '确认提交?', done: '保存成功' }
  const address = form(options, undefined, () => (beside.saving = useSavingBelow()))
  let agree!: (agreed: boolean) => void
  // `whileAsked` marks the question as open, so the minute that passes before `agree` doesn't use
  // up the time for the save.
  vi.mocked(ask).mockImplementationOnce(() => whileAsked(new Promise((done) => (agree = done))))
  const saving = address.submit()
  // Nothing is sent before the user has answered.
  await vi.advanceTimersByTimeAsync(60_000)
  agree(true)
  await vi.advanceTimersByTimeAsync(9_999)
  expect(beside.saving?.value).toBe(true)
  await vi.advanceTimersByTimeAsync(1)
  // After exactly ten seconds the frame around the form is free to close, though the save itself
  // goes on.
  expect(beside.saving?.value).toBe(false)
  expect(toast).toHaveBeenLastCalledWith('warning', '没有收到结果，可能已经完成，请查看后再操作')
  // A second press would do it twice.
  await address.submit()
  // Another call of `save` would have replaced `answer`, and the first save would never end. A
  // late answer still counts and is told as a success.
  answer({ code: 200 })
  expect(await saving).toEqual({ code: 200 })
  expect(toast).toHaveBeenLastCalledWith('success', '保存成功')
  vi.useRealTimers()
})

test('a change without a form holds what is around it, and is made twice only by somebody who says so', async () => {
  vi.mocked(ask).mockClear()
  const beside = { saving: undefined as ReturnType<typeof useSavingBelow> | undefined }
  let change!: ReturnType<typeof useSaving>
  const take = () => {
    beside.saving = useSavingBelow()
    change = useSaving()
  }
  form({}, undefined, take)
  const make = vi.fn(async () => ({ code: 200 })).mockRejectedValueOnce(new NoAnswer())
  const first = change.act(make)
  // Checked without waiting first: the frame has to be held from the moment the call is sent.
  expect(beside.saving?.value).toBe(true)
  await first
  expect(beside.saving?.value).toBe(false)
  vi.mocked(ask).mockResolvedValueOnce(false).mockResolvedValueOnce(true)
  // The lost answer makes both further attempts ask. The refused one gives undefined and sends
  // nothing, so `make` runs twice in all.
  expect([await change.act(make), await change.act(make)]).toEqual([undefined, { code: 200 }])
  expect([vi.mocked(ask).mock.calls.length, make.mock.calls.length]).toEqual([2, 2])
})

test('what was answered is not called unknown while the lists behind it are slow', async () => {
  vi.useFakeTimers()
  vi.mocked(toast).mockClear()
  let change!: ReturnType<typeof useSaving>
  form({}, () => (change = useSaving()))
  // This promise never ends, but it isn't counted as a running change. After twenty seconds it is
  // overdue, yet no warning may claim that its result is unknown.
  void change.saving(() => new Promise(() => {}))
  await vi.advanceTimersByTimeAsync(20_000)
  expect(toast).not.toHaveBeenCalled()
  vi.useRealTimers()
})

test('what is typed during a save is not saved yet', async () => {
  let saved!: (answer: { code: number }) => void
  const save = vi.fn(() => new Promise<{ code: number }>((done) => (saved = done)))
  const address = form({ save })
  address.fields.name = '陈思远'
  const saving = address.submit()
  // Typed after the save was sent. The save must have got a copy of the fields, or the check below
  // would find 138 in it.
  address.fields.phone = '138'
  saved({ code: 200 })
  await saving
  expect(save).toHaveBeenCalledWith(
    { name: '陈思远', phone: '' },
    expect.objectContaining({ fields: { name: '陈思远' } }),
  )
  expect(address.changed).toBe(true)
  void address.submit()
  // The name is saved by now and is no longer a change, so the second save names the phone alone.
  expect(save).toHaveBeenLastCalledWith(expect.anything(), expect.objectContaining({ fields: { phone: '138' } }))
})

test('nothing is saved while files are on their way, also those of the component that holds the form', async () => {
  const save = vi.fn(async () => ({ code: 200 }))
  const underway = ref(true)
  // `haveFormWait` is called in the very component that called `useForm`, not in one below it, and
  // still has to hold the form back.
  const address = form({ save }, () => haveFormWait(() => underway.value))
  await address.submit()
  expect(save).not.toHaveBeenCalled()
  underway.value = false
  await address.submit()
  expect(save).toHaveBeenCalledOnce()
})

const noted = { logo: '', files: [] as UploadEntry[] }
/** A form whose fields upload, and can be taken off the screen. */
function uploadingForm(save = vi.fn<(fields: typeof noted) => Promise<{ code: number }>>(async () => ({ code: 200 }))) {
  // One function for each upload under way, in the order they were started. Calling it ends that
  // upload with its address.
  const ends: ((stored: { url: string }) => void)[] = []
  const store = () => new Promise<{ url: string }>((done) => ends.push(done))
  const shown = ref(true)
  let form!: ReturnType<typeof useForm<typeof noted, unknown>>
  let fields!: { pick: (file: File) => unknown; add: (file: File) => unknown }
  // The setup of this component reads `form`, which works because `Holder` sets it in its own
  // setup before it renders its child.
  const Fields = defineComponent(() => {
    const logo = useOneFile({ url: toRef(form.fields, 'logo'), store })
    const files = useUploadList({ entries: () => form.fields.files, store, afterFailure: 'keep' })
    fields = { pick: (file) => logo.take([file]), add: files.add }
    return () => null
  })
  const Holder = defineComponent(() => {
    form = useForm({ fields: noted, save })
    return () => (shown.value ? h(Fields) : null)
  })
  createApp(Holder).mount(document.createElement('div'))
  // Ends all waiting uploads, naming them by their place, so the first becomes "0.png". The
  // timeout lets what follows on their promises run before the test goes on.
  const arrive = async () => {
    ends.splice(0).forEach((done, index) => done({ url: `${index}.png` }))
    await new Promise((done) => setTimeout(done))
  }
  return { form, fields, shown, save, arrive }
}

test('what is uploaded for one record never lands in the next, nor keeps it waiting', async () => {
  const { form, fields, save, arrive } = uploadingForm()
  void fields.pick(new File([], 'a.png'))
  void fields.add(new File([], 'b.png'))
  expect(form.uploading).toBe(true)
  // Without arguments, `fill` sets the form back to its start values as another record. The two
  // uploads belong to the former one, so the form stops waiting for them at once.
  form.fill()
  expect(form.uploading).toBe(false)
  await arrive()
  await form.submit()
  // Both files have arrived by now, but neither the logo nor the list may have taken them.
  expect(save.mock.lastCall?.[0]).toEqual(noted)
})

test('a list that is off the screen still has its form wait for its files, and those that failed are left out', async () => {
  const { form, fields, shown, save, arrive } = uploadingForm()
  void fields.add(new File([], 'b.png'))
  shown.value = false
  // Lets Vue take the fields off the screen before the submit, so the form has to wait without
  // them being mounted.
  await nextTick()
  await form.submit()
  expect(save).not.toHaveBeenCalled()
  await arrive()
  // Puts in an entry as a failed upload leaves it in a list. It must neither be sent nor keep the
  // form from being saved.
  form.fields.files.push({ url: 'blob:1', status: 'fail' })
  await form.submit()
  expect(save.mock.lastCall?.[0].files).toEqual([expect.objectContaining({ url: '0.png', status: 'success' })])
})

test('leaving asks only when something would be lost', async () => {
  const close = vi.fn()
  const address = form({})
  await address.leave(close)
  expect(close).toHaveBeenCalledOnce()
  address.fields.phone = '138'
  vi.mocked(ask).mockResolvedValueOnce(false)
  await address.leave(close)
  // Still the one call from before: the typed phone led to a question, and its refusal kept the
  // form open.
  expect(close).toHaveBeenCalledOnce()
})

test('what is typed stays in the form, wherever its values came from', () => {
  // The tags are nested inside the given values. A copy of the top level alone would share them,
  // and typing into the form would change `held`.
  const held = reactive({ name: '林晓薇', phone: '', tags: [{ label: '客户' }] })
  const address = form({ fields: held }) as unknown as { fields: typeof held }
  address.fields.tags[0]!.label = '供应商'
  expect(held.tags).toEqual([{ label: '客户' }])
})
