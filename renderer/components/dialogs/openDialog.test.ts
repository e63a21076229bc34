// @vitest-environment jsdom
import { flushPromises, mount } from '@vue/test-utils'
import { createPinia, setActivePinia } from 'pinia'
import { expect, test, vi } from 'vitest'
import { type Component, defineAsyncComponent, defineComponent, h, ref } from 'vue'
import type { LoginUser } from '#contract/records/account'
import { mayDiscard, tellSaving, tellUnsaved } from '@/core/forms/unsaved'
import { ask } from '@/core/prompts'
import { useAccount } from '@/session/account'
import { mayLeave } from '@/session/pages/leaving'
import { router } from '@/session/pages/router'
import DialogHost from './DialogHost.vue'
import LXUDialog from './LXUDialog.vue'
import { openDialog, openedDialogs } from './openDialog'
import SideDrawer from './SideDrawer.vue'

vi.mock(import('@/core/forms/unsaved'), async (original) => ({
  ...(await original()),
  mayDiscard: vi.fn(async () => false),
}))

test('a sign-out closes what is open or still loading, without an answer', async () => {
  setActivePinia(createPinia())
  const account = useAccount()
  account.user = { token: '1' } as LoginUser
  mount(DialogHost, { global: { stubs: { transition: false } } })
  const answer = openDialog(() => h(LXUDialog, { title: '选择项目' }))
  let arrive!: (dialog: Component) => void
  void openDialog(defineAsyncComponent(() => new Promise<Component>((done) => (arrive = done))))
  await flushPromises()
  const question = ask('确定再提交一次吗?')
  await vi.waitFor(() => expect(document.body.textContent).toMatch(/选择项目.*确定再提交一次吗/))

  account.user = undefined
  await expect(answer).resolves.toBeUndefined()
  await expect(question).resolves.toBe(false)
  arrive(() => h(LXUDialog, { title: '创建项目' }))
  await expect.poll(() => openedDialogs.size).toBe(0)
})

test('a page that is left takes its dialogs along, but not those of the whole window', async () => {
  setActivePinia(createPinia())
  for (const path of ['/list', '/next']) router.addRoute({ path, component: {} })
  await router.push('/list')
  mount(DialogHost, { global: { stubs: { transition: false } } })
  const closed = vi.fn()
  const ofPage = () => h(LXUDialog, { title: '选择项目' })
  // The second one is a hasty click.
  for (const _ of [1, 2]) void openDialog(ofPage).then(closed)
  void openDialog(() => h(LXUDialog, { title: '正在下载', overPages: true })).then(closed)
  await flushPromises()
  expect(openedDialogs.size).toBe(2)
  const question = ask('是否确认移除？')
  await router.push('/list?projectId=1')
  await expect(question).resolves.toBe(false)
  await router.push('/next')
  await vi.waitFor(() => expect(closed).toHaveBeenCalledTimes(2))
  expect([...openedDialogs].map(({ seat }) => seat.answered)).toContain(false)
})

test('of two quick clicks the newer one opens its dialog', async () => {
  setActivePinia(createPinia())
  mount(DialogHost, { global: { stubs: { transition: false } } })
  let arrive!: (dialog: Component) => void
  const Scheme = defineAsyncComponent<Component>(() => new Promise((done) => (arrive = done)))
  const [first, second] = ['方案一', '方案二'].map((title) => openDialog(Scheme, { title }))
  await expect(first).resolves.toBeUndefined()
  arrive((props: object) => h(LXUDialog, props))
  await vi.waitFor(() => expect(document.body.textContent).toContain('方案二'))
  expect(document.body.textContent).not.toContain('方案一')
  for (const { seat } of openedDialogs) seat.answer('chosen')
  await expect(second).resolves.toBe('chosen')
})

test.each([
  ['saves', 'saving', false, 0],
  ['holds nothing new', 'ready', true, 0],
  ['holds something typed', 'typed', false, 1],
])('Escape in a dialog whose form %s', async (_, form, closes, questions) => {
  setActivePinia(createPinia())
  vi.mocked(mayDiscard).mockClear()
  mount(DialogHost, { global: { stubs: { transition: false } } })
  const closed = vi.fn()
  const Form = defineComponent(() => {
    tellSaving(() => form === 'saving')
    tellUnsaved(() => form !== 'ready')
    return () => h(LXUDialog, { title: form })
  })
  void openDialog(Form).then(closed)
  await flushPromises()
  document.body.dispatchEvent(new KeyboardEvent('keydown', { code: 'Escape', bubbles: true }))
  await flushPromises()
  expect(closed).toHaveBeenCalledTimes(closes ? 1 : 0)
  expect(mayDiscard).toHaveBeenCalledTimes(questions)
  for (const { seat } of openedDialogs) seat.answer()
})

test('a page goes when what was typed into a dialog over it has been given up, and the dialog with it', async () => {
  setActivePinia(createPinia())
  mount(DialogHost, { global: { stubs: { transition: false } } })
  const closed = vi.fn()
  const Form = defineComponent(() => {
    tellUnsaved(() => true)
    return () => h(LXUDialog, { title: '创建项目' })
  })
  void openDialog(Form).then(closed)
  await flushPromises()
  expect(await mayLeave()).toBe(false)
  expect(closed).not.toHaveBeenCalled()
  vi.mocked(mayDiscard).mockResolvedValueOnce(true)
  expect(await mayLeave()).toBe(true)
  await vi.waitFor(() => expect(closed).toHaveBeenCalled())
  expect(await mayLeave()).toBe(true)
})

test('a page stays while something over it is saved, and goes unasked when that succeeded', async () => {
  setActivePinia(createPinia())
  mount(DialogHost, { global: { stubs: { transition: false } } })
  vi.mocked(mayDiscard).mockClear()
  const form = ref('saving')
  const Form = defineComponent(() => {
    tellSaving(() => form.value === 'saving')
    tellUnsaved(() => form.value !== 'saved')
    return () => h(LXUDialog, { title: '创建项目' })
  })
  void openDialog(Form)
  await flushPromises()
  const left = vi.fn()
  void mayLeave().then(left)
  await flushPromises()
  expect(left).not.toHaveBeenCalled()
  form.value = 'refused'
  await vi.waitFor(() => expect(left).toHaveBeenLastCalledWith(false))

  form.value = 'saving'
  void mayLeave().then(left)
  await flushPromises()
  form.value = 'saved'
  await vi.waitFor(() => expect(left).toHaveBeenLastCalledWith(true))
  expect(mayDiscard).toHaveBeenCalledOnce()
  for (const { seat } of openedDialogs) seat.answer()
})

test('a drawer that a screen holds stays until its content is saved', async () => {
  const drawer = mount(SideDrawer, { props: { title: '关联商品', size: '50%', saving: true }, attachTo: document.body })
  drawer.vm.open()
  await flushPromises()
  const close = () => document.querySelector<HTMLElement>('.el-drawer__close-btn')!.click()
  const isOpen = () => drawer.getComponent({ name: 'ElDrawer' }).props('modelValue')
  close()
  await flushPromises()
  expect(isOpen()).toBe(true)
  await drawer.setProps({ saving: false })
  close()
  await flushPromises()
  expect(isOpen()).toBe(false)
})

test('Escape closes a dialog, but not while it drops what an input method proposes', async () => {
  setActivePinia(createPinia())
  mount(DialogHost, { global: { stubs: { transition: false } } })
  const closed = vi.fn()
  void openDialog(() => h(LXUDialog, { title: '创建项目' })).then(closed)
  await flushPromises()
  const press = async (isComposing: boolean) => {
    document.body.dispatchEvent(new KeyboardEvent('keydown', { code: 'Escape', bubbles: true, isComposing }))
    await flushPromises()
  }
  await press(true)
  expect(closed).not.toHaveBeenCalled()
  await press(false)
  expect(closed).toHaveBeenCalled()
})
