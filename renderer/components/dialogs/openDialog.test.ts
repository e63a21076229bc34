// @vitest-environment jsdom
import { flushPromises, mount } from '@vue/test-utils'
import { createPinia, setActivePinia } from 'pinia'
import { expect, test, vi } from 'vitest'
import { type Component, defineAsyncComponent, h } from 'vue'
import type { LoginUser } from '#contract/records/account'
import { useAccount } from '@/session/account'
import { router } from '@/session/router'
import DialogHost from './DialogHost.vue'
import LXUDialog from './LXUDialog.vue'
import { openDialog, openedDialogs } from './openDialog'

test('a sign-out closes what is open or still loading, without an answer', async () => {
  setActivePinia(createPinia())
  const account = useAccount()
  account.user = { token: '1' } as LoginUser
  mount(DialogHost, { global: { stubs: { transition: false } } })
  const answer = openDialog(() => h(LXUDialog, { title: '选择项目' }))
  let arrive!: (dialog: Component) => void
  void openDialog(defineAsyncComponent(() => new Promise<Component>((done) => (arrive = done))))
  await flushPromises()
  expect(document.body.textContent).toContain('选择项目')

  account.user = undefined
  await expect(answer).resolves.toBeUndefined()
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
  await router.push('/list?projectId=1')
  await router.push('/next')
  await vi.waitFor(() => expect(closed).toHaveBeenCalledTimes(2))
  expect([...openedDialogs].map(({ seat }) => seat.answered)).toContain(false)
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
