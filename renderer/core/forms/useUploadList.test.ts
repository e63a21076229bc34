// @vitest-environment jsdom
import { createApp, defineComponent, effectScope, h, reactive, ref } from 'vue'
import { beforeEach, expect, test, vi } from 'vitest'
import { toast } from '@/core/prompts'
import { endRunningCalls } from '@/core/request'
import { useForm } from './useForm'
import { type UploadEntry, useUploadList } from './useUploadList'

vi.mock('@/core/prompts', () => ({ toast: vi.fn() }))
beforeEach(() => void vi.mocked(toast).mockClear())

test('each upload changes its own entry, wherever that stands, and none that was removed', async () => {
  const entries = reactive<UploadEntry[]>([{ uid: 1, url: 'stored.png' }])
  const ends: Record<string, (url?: string) => void> = {}
  const ended = vi.fn()
  const store = vi.fn((file: File, progress: (share: number) => void) => {
    // Reported while `add` is still calling `store`, so the entry must be in the list by then.
    // 0.419 becomes 41, since shares are rounded down.
    progress(0.419)
    return new Promise<{ url: string }>((done, fail) => {
      ends[file.name] = (url) => (url ? done({ url }) : fail(new Error('refused')))
    })
  })
  const uploads = createApp({}).runWithContext(() =>
    effectScope().run(() => useUploadList({ entries: () => entries, store, ended })),
  )!
  const running = ['a', 'b', 'c'].map((name) => uploads.add(new File([], name)))
  expect(entries.map(({ percentages }) => percentages)).toEqual([undefined, 41, 41, 41])

  // The list turns from stored, a, b, c into c, b, a, stored. A place remembered by an upload
  // would now point to another entry; the `uid` still leads to the right one.
  entries.reverse()
  uploads.remove(entries.find(({ name }) => name === 'c'))
  ends.c!('c.png')
  ends.a!('a.png')
  await Promise.all([running[0], running[2]])
  expect(uploads.busy.value).toBe(true)
  // Without an address the promise fails, and the entry is taken out, as `afterFailure` is
  // `remove` unless told otherwise.
  ends.b!()
  await running[1]
  expect(toast).toHaveBeenCalledExactlyOnceWith('error', '上传失败')
  expect(uploads.busy.value).toBe(false)
  expect(entries.map(({ url }) => url)).toEqual(['a.png', 'stored.png'])
  // Removed, stored or failed: `ended` is called for `c`, `a` and `b` alike.
  expect(ended).toHaveBeenCalledTimes(3)
})

test.each<[string, end: (files: UploadEntry[], form: { fill: () => void }, close: () => void) => unknown]>([
  ['was removed', (files) => files.splice(0)],
  ['belongs to another record', (_, form) => form.fill()],
  ['belongs to a form that was closed', (_, _form, close) => close()],
  ['was sent by somebody who has signed out', () => endRunningCalls()],
])('the upload of a file that %s ends, and nobody is told', async (_, end) => {
  const open = ref(true)
  const store = vi.fn((_file: File, _progress: unknown, signal: AbortSignal) => {
    // Settles only by being aborted: if one of the ways above left the signal alone, `await sent`
    // would hang until the test times out.
    return new Promise<never>((_done, fail) => signal.addEventListener('abort', () => fail(signal.reason as Error)))
  })
  let form!: ReturnType<typeof useForm<{ files: UploadEntry[] }, unknown>>
  let uploads!: ReturnType<typeof useUploadList>
  // The list is set up in a child of the component that holds the form. The parent's setup runs
  // first, so `form` is there when `entries` is read, and both variables are filled once `mount`
  // returns.
  const Field = defineComponent(() => {
    uploads = useUploadList({ entries: () => form.fields.files, store })
    return () => null
  })
  const Form = defineComponent(() => {
    form = useForm({ fields: { files: [] as UploadEntry[] }, save: async () => undefined })
    return () => h(Field)
  })
  createApp(() => (open.value ? h(Form) : null)).mount(document.createElement('div'))
  const sent = uploads.add(new File([], 'a.png'))
  end(form.fields.files, form, () => (open.value = false))
  await sent
  expect([form.fields.files, uploads.busy.value]).toEqual([[], false])
  expect(toast).not.toHaveBeenCalled()
})
