// @vitest-environment jsdom
import { createApp, reactive, ref } from 'vue'
import { expect, test, vi } from 'vitest'
import { ask, toast } from '@/core/prompts'
import { haveFormWait } from './uploading'
import { useForm } from './useForm'

vi.mock('@/core/prompts', () => ({ ask: vi.fn(), toast: vi.fn() }))

const address = { name: '', phone: '' }
function form(options: Partial<Parameters<typeof useForm<typeof address, unknown>>[0]>, besides = () => {}) {
  let made!: ReturnType<typeof useForm<typeof address, unknown>>
  const setup = () => {
    made = useForm({ fields: address, save: async () => ({ code: 200 }), ...options })
    besides()
    return () => null
  }
  createApp({ setup }).mount(document.createElement('div'))
  return made
}

test('a refused save tells the reason, keeps what was typed, and can be repeated', async () => {
  const save = vi.fn(async () => ({ code: 200 }))
  const address = form({ save, done: '保存成功', failed: '保存失败' })
  address.fields.name = '陈思远'
  expect(address.changed).toBe(true)

  save.mockResolvedValueOnce({ code: 198, message: '手机号已存在' } as never)
  expect(await address.submit()).toBeUndefined()
  expect(toast).toHaveBeenLastCalledWith('error', '手机号已存在')
  save.mockRejectedValueOnce(new Error('offline'))
  await address.submit()
  expect(toast).toHaveBeenLastCalledWith('error', '保存失败')
  expect(address).toMatchObject({ changed: true, state: 'ready', fields: { name: '陈思远' } })

  await Promise.all([address.submit(), address.submit()])
  expect(save).toHaveBeenCalledTimes(3)
  expect(toast).toHaveBeenLastCalledWith('success', '保存成功')
  expect(address.changed).toBe(false)
})

test('a record that could not be loaded cannot be overwritten', async () => {
  const save = vi.fn()
  const load = vi.fn().mockRejectedValueOnce(new Error('offline')).mockResolvedValue({ name: '林晓薇' })
  const address = form({ load, save })
  await address.submit()
  await vi.waitFor(() => expect(address.state).toBe('failed'))
  await address.submit()
  expect(save).not.toHaveBeenCalled()
  await address.load()
  expect(address).toMatchObject({ state: 'ready', changed: false, fields: { name: '林晓薇', phone: '' } })
})

test('another record replaces the one before, whenever that answers', async () => {
  const answers: ((record: object) => void)[] = []
  const address = form({ load: () => new Promise((done) => answers.push(done)) })
  void address.load()
  answers[1]!({ name: '林晓薇' })
  await vi.waitFor(() => expect(address.state).toBe('ready'))
  answers[0]!({ name: '陈思远', phone: '138', note: '旧' })
  await new Promise((done) => setTimeout(done))
  expect(address.fields).toEqual({ name: '林晓薇', phone: '' })
})

test('what is typed during a save is not saved yet', async () => {
  let saved!: (answer: { code: number }) => void
  const save = vi.fn(() => new Promise<{ code: number }>((done) => (saved = done)))
  const address = form({ save })
  address.fields.name = '陈思远'
  const saving = address.submit()
  address.fields.phone = '138'
  saved({ code: 200 })
  await saving
  expect(save).toHaveBeenCalledWith(
    { name: '陈思远', phone: '' },
    expect.objectContaining({ fields: { name: '陈思远' } }),
  )
  expect(address.changed).toBe(true)
  void address.submit()
  expect(save).toHaveBeenLastCalledWith(expect.anything(), expect.objectContaining({ fields: { phone: '138' } }))
})

test('nothing is saved while files are on their way, also those of the component that holds the form', async () => {
  const save = vi.fn(async () => ({ code: 200 }))
  const underway = ref(true)
  const address = form({ save }, () => haveFormWait(() => underway.value))
  await address.submit()
  expect(save).not.toHaveBeenCalled()
  underway.value = false
  await address.submit()
  expect(save).toHaveBeenCalledOnce()
})

test('leaving asks only when something would be lost', async () => {
  const close = vi.fn()
  const address = form({})
  await address.leave(close)
  expect(close).toHaveBeenCalledOnce()
  address.fields.phone = '138'
  vi.mocked(ask).mockResolvedValueOnce(false)
  await address.leave(close)
  expect(close).toHaveBeenCalledOnce()
})

test('what is typed stays in the form, wherever its values came from', () => {
  const held = reactive({ name: '林晓薇', phone: '', tags: [{ label: '客户' }] })
  const address = form({ fields: held }) as unknown as { fields: typeof held }
  address.fields.tags[0]!.label = '供应商'
  expect(held.tags).toEqual([{ label: '客户' }])
})
