// @vitest-environment jsdom
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { effectScope } from 'vue'
import type { DesktopBridge } from '#contract/bridge'
import { ask, toast } from '@/core/prompts'
import { storage } from '@/core/storage'
import { loginForIm, loginSmsCodeForIm, registerPhone, sendCode } from '@/services/accountImApi'
import { savedForm } from '@/session/signIn/savedSignIns'
import { useSignIn } from './useSignIn'

vi.mock('@/services/accountImApi')
vi.mock('@/core/prompts')

const role = { role: 'DESIGNER', lxuUid: 12 }
const admitted = (data = {}) => ({ code: 200, data: { code: 1000, token: 'token', chooseRole: [role], ...data } })
const answer = (operation: (body: object) => Promise<unknown>, value: unknown) =>
  vi.mocked(operation).mockResolvedValue(value)

const scope = effectScope()
function open() {
  return scope.run(useSignIn)!
}

beforeEach(() => {
  vi.useFakeTimers()
  localStorage.clear()
  window.desktop = {
    endpoints: { is_test: '0' },
    request: async (channel, text) => (channel === 'protect-text' ? btoa(text as string) : atob(text as string)),
  } as Partial<DesktopBridge> as DesktopBridge
})
afterEach(() => {
  vi.useRealTimers()
  vi.resetAllMocks()
})

test('a sign-in leads to the roles and remembers what was sent, with a protected password', async () => {
  const signIn = open()
  Object.assign(signIn.form, { account: '13800000001', pwd: 'secret' })
  answer(loginForIm, admitted())
  storage.setText('lxuUid', 99)
  storage.setText('AuthoriZation', 'somebody else')
  const sent = signIn.login()
  signIn.form.pwd = 'typed since'
  await sent

  expect(signIn).toMatchObject({ view: 'roles', admitted: { account: '13800000001', user: { token: 'token' } } })
  // Whoever was signed in stays so until a role is taken up.
  expect([storage.text('lxuUid'), storage.text('AuthoriZation')]).toEqual(['99', 'somebody else'])
  expect(localStorage.getItem('loginForm')).not.toContain('secret')
  expect(await savedForm()).toEqual({ account: '13800000001', pwd: 'secret' })

  signIn.checked = false
  await vi.waitFor(() => expect(localStorage.getItem('loginForm')).toBeNull())
})

test('without "记住密码" nothing is kept, except in the list of accounts where that is wanted', async () => {
  storage.setText('isSavedAccounts', 'true')
  answer(loginForIm, admitted())
  const signIn = open()
  signIn.checked = false
  for (const account of ['a', 'b', 'c', 'd', 'e', 'f', 'g', 'c']) {
    Object.assign(signIn.form, { account, pwd: `secret ${account}` })
    await signIn.login()
  }
  expect(signIn.form.pwd).toBe('')
  expect(localStorage.getItem('loginForm')).toBeNull()
  expect(storage.record('recordList')?.map(({ account }) => account)).toEqual(['g', 'f', 'e', 'd', 'c', 'b'])
})

test.each([
  ['refused', undefined, []],
  ['refused in words of its own', { code: 198 }, [['error', '密码错误']]],
  ['denied', admitted({ code: 1003 }), [['error', '密码错误']]],
  ['without roles', admitted({ chooseRole: [] }), [['error', '当前账号没有角色信息']]],
])('a sign-in that is %s changes nothing', async (_, reply, told) => {
  const signIn = open()
  Object.assign(signIn.form, { account: '13800000001', pwd: 'secret' })
  answer(loginForIm, reply && { ...reply, message: '密码错误' })
  await signIn.login()

  expect(signIn).toMatchObject({ view: 'password', busy: false, form: { pwd: 'secret' } })
  expect(storage.text('AuthoriZation')).toBe('')
  expect(vi.mocked(toast).mock.calls).toEqual(told)
})

test('an answer that comes after its form was left leads nowhere', async () => {
  const signIn = open()
  let arrive = (_answer: unknown) => {}
  vi.mocked(loginForIm).mockReturnValue(new Promise((answered) => (arrive = answered as never)))
  const sent = signIn.login()
  signIn.view = 'register'
  expect(signIn.busy).toBe(false)
  arrive(admitted())
  await sent
  expect(signIn.view).toBe('register')
})

test('an unknown account is offered to register', async () => {
  const signIn = open()
  Object.assign(signIn.formSms, { phone: '13800000002', code: '123456' })
  answer(loginSmsCodeForIm, { ...admitted({ code: 1002 }), message: '账号未注册' })
  vi.mocked(ask).mockResolvedValue(true)
  await signIn.loginBySms()
  await vi.waitFor(() => expect(signIn.view).toBe('register'))
  expect(signIn.registerForm.phone).toBe('13800000002')
})

test('a new account signs in with its phone next', async () => {
  const signIn = open()
  answer(registerPhone, { code: 200 })
  signIn.view = 'register'
  for (const [form, told] of [
    [{ name: '', phone: '13800000003', code: '1' }, '请输入完整信息'],
    [{ name: '名'.repeat(21), phone: '13800000003', code: '1' }, '昵称长度不能超过20个字符'],
    [{ name: '名'.repeat(20), phone: '13800000003', code: '1' }, '注册成功'],
  ] as const) {
    Object.assign(signIn.registerForm, form)
    await signIn.register()
    expect(toast).toHaveBeenLastCalledWith(expect.anything(), told)
  }
  expect(signIn).toMatchObject({
    view: 'sms',
    formSms: { phone: '13800000003' },
    registerForm: { name: '', phone: '', code: '' },
  })
})

test('a code may be asked for again after a minute', async () => {
  const { smsCode, registerCode } = open()
  answer(sendCode, { code: 200 })
  await registerCode.send('23800000001')
  expect(toast).toHaveBeenLastCalledWith('error', '请输入正确的手机号')

  void smsCode.send('13800000001')
  await smsCode.send('13800000001')
  await vi.advanceTimersByTimeAsync(1000)
  expect(sendCode).toHaveBeenCalledOnce()
  expect(smsCode.sendNumber).toBe(59)
  await vi.advanceTimersByTimeAsync(59_000)
  expect(smsCode.sendNumber).toBe(0)

  for (const [refusal, told] of [
    [undefined, '短信验证码发送失败'],
    [{ code: 198, message: '发送过于频繁' }, '发送过于频繁'],
  ] as const) {
    answer(sendCode, refusal)
    await registerCode.send('13800000001')
    expect(toast).toHaveBeenLastCalledWith('error', told)
  }
  expect(registerCode.sendNumber).toBe(0)
})
