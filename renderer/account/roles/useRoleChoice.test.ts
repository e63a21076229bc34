// @vitest-environment jsdom
import { createPinia, setActivePinia } from 'pinia'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { effectScope } from 'vue'
import type { LoginUser, Role } from '#contract/records/account'
import { storage } from '@/core/storage'
import { beginSignIn, completeSignIn } from '@/session/signIn/signIn'
import { useRoleChoice as choiceInScope } from './useRoleChoice'

vi.mock('@/session/signIn/signIn')
vi.mock('@/services/dictApi', () => ({ getDictItems: async () => undefined }))

const user = (...roles: [lxuUid: number, role: string][]) => ({
  user: { lxuUid: 1, chooseRole: roles.map(([lxuUid, role]) => ({ lxuUid, role }) as Role) } as LoginUser,
  account: 'lan',
})
const account = user([11, 'DESIGNER'], [12, 'CLIENT_MANAGER'])

let scope = effectScope()
const useRoleChoice = (...given: Parameters<typeof choiceInScope>) => scope.run(() => choiceInScope(...given))!

beforeEach(() => {
  scope = effectScope()
  localStorage.clear()
  setActivePinia(createPinia())
  vi.mocked(completeSignIn).mockReset().mockResolvedValue(true)
  vi.mocked(beginSignIn).mockImplementation(() => new AbortController().signal)
})
afterEach(() => scope.stop())

test.each([
  ['the first role of a new account', {}, account, 11, false],
  ['the last role', { lastLoginUid: 12 }, account, 12, false],
  ['the first role when the last one was taken away', { lastLoginUid: 13 }, account, 11, false],
  ['a default role, and takes it', { lastLoginUid: 11, defaultLoginUid: 12 }, account, 12, true],
  ['a default role that was kept as text', { defaultLoginUid: '12' }, account, 12, true],
  ['nothing when the default role was taken away', { defaultLoginUid: 13 }, account, undefined, false],
  ['an account without roles as itself, and takes it', {}, user(), 1, true],
])('proposes %s', async (_, remembered, proposedTo, proposed, taken) => {
  storage.setRecord('loginCache', { lan: { lastLoginUid: '', defaultLoginUid: '', ...remembered } })
  const choice = useRoleChoice(proposedTo, false)
  await choice.propose()
  expect(choice.lxuUid.value).toBe(proposed)
  const calls = vi.mocked(completeSignIn).mock.calls.map((given) => given.slice(0, 3))
  expect(calls).toEqual(taken ? [[proposedTo, proposed, 'sign-in']] : [])
})

test('offers a cloud PC to the roles that may use one, and not while switching', () => {
  const choice = useRoleChoice(account, false)
  choice.lxuUid.value = 11
  expect(choice.offersCloudPc.value).toBe(true)
  choice.lxuUid.value = 12
  expect(choice.offersCloudPc.value).toBe(false)

  const switching = useRoleChoice(account, true)
  switching.lxuUid.value = 11
  expect(switching.offersCloudPc.value).toBe(false)
})

test('can be confirmed again after a sign-in that failed', async () => {
  const choice = useRoleChoice(account, true)
  choice.lxuUid.value = 11
  vi.mocked(completeSignIn).mockResolvedValueOnce(false)
  expect(await choice.loginIM()).toBe(false)
  expect(choice.btnLoading.value).toBe(false)
  expect(await choice.loginIM()).toBe(true)
})

test('closing the choice gives up the change of role', () => {
  const choice = useRoleChoice(account, true)
  choice.lxuUid.value = 12
  void choice.loginIM()
  const signal = vi.mocked(completeSignIn).mock.lastCall![3]!
  expect(signal.aborted).toBe(false)
  scope.stop()
  expect(signal.aborted).toBe(true)
})
