// @vitest-environment jsdom
import { flushPromises, mount } from '@vue/test-utils'
import { createPinia, setActivePinia } from 'pinia'
import { expect, test } from 'vitest'
import { h } from 'vue'
import type { LoginUser } from '#contract/records/account'
import { useAccount } from '@/session/account'
import DialogHost from './DialogHost.vue'
import LXUDialog from './LXUDialog.vue'
import { openDialog, openedDialogs } from './openDialog'

test('a sign-out closes what was open, without an answer', async () => {
  setActivePinia(createPinia())
  const account = useAccount()
  account.user = { token: '1' } as LoginUser
  const host = mount(DialogHost, { global: { stubs: { transition: false } } })
  const answer = openDialog(() => h(LXUDialog, { title: '选择项目' }))
  await flushPromises()
  expect(host.text()).toContain('选择项目')

  account.user = undefined
  await expect(answer).resolves.toBeUndefined()
  await expect.poll(() => openedDialogs.length).toBe(0)
})
