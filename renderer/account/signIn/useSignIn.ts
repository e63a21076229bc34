import { reactive, ref, shallowRef, watch } from 'vue'
import { isTest } from '#contract/endpoints'
import type { LoginUser } from '#contract/records/account'
import { ask, toast } from '@/core/prompts'
import type { ApiResponse } from '@/core/request'
import { forgetTraces, storage } from '@/core/storage'
import { loginForIm, loginSmsCodeForIm, registerPhone } from '@/services/accountImApi'
import { saveAccount, savedForm, saveForm } from '@/session/savedSignIns'
import { useSmsCode } from './useSmsCode'

export type View = 'password' | 'sms' | 'register' | 'roles'

const isLongEnough = (phone: string) => phone.length === 11
const isMobile = (phone: string) => /^1[3-9]\d{9}$/.test(phone)
const emptyRegisterForm = { name: '', phone: '', code: '' }

export type SignIn = ReturnType<typeof useSignIn>

/** The three ways into an account. Each ends at the choice of a role, with the account as `user`. */
export function useSignIn() {
  const view = ref<View>('password')
  const busy = ref(false)
  const user = shallowRef<LoginUser>()

  const form = reactive({ account: '', pwd: '' })
  const formSms = reactive({ phone: '', code: '' })
  const registerForm = reactive({ ...emptyRegisterForm })
  const smsCode = useSmsCode(isLongEnough)
  const registerCode = useSmsCode(isMobile, '短信验证码发送失败')

  /** "记住密码" */
  const checked = ref(true)
  watch(checked, (now) => now || storage.remove('loginForm'))
  /** The account field offers the accounts that signed in here before. */
  const savesAccounts = storage.text('isSavedAccounts') === 'true' || isTest(window.desktop.endpoints.is_test)

  void savedForm().then((saved) => Object.assign(form, saved))

  /** One call at a time. What went wrong with it has been told, and the form stays as it is. */
  async function send<T>(call: () => Promise<ApiResponse<T> | undefined>) {
    if (busy.value) return undefined
    busy.value = true
    const answer = await call().catch(() => undefined)
    busy.value = false
    return answer?.code === 200 ? answer : undefined
  }

  async function login() {
    const typed = { ...form }
    const account = admitted(await send(() => loginForIm(typed)), typed.account)
    if (!account) return
    if (!account.chooseRole?.length) {
      toast('error', '当前账号没有角色信息')
      return
    }
    await chooseRole(account)
    if (savesAccounts) await saveAccount(typed)
    if (!checked.value) form.pwd = ''
  }

  async function loginBySms() {
    const { phone, code } = formSms
    const mistake = isLongEnough(phone) ? !code && '请输入短信验证码' : '请输入正确的手机号'
    if (mistake) {
      toast('error', mistake)
      return
    }
    const account = admitted(await send(() => loginSmsCodeForIm({ account: phone, smsCode: code })), phone)
    if (account) await chooseRole(account)
  }

  async function register() {
    const { name, phone, code } = registerForm
    const mistake = name && phone && code ? name.length > 20 && '昵称长度不能超过20个字符' : '请输入完整信息'
    if (mistake) {
      toast('error', mistake)
      return
    }
    if (!(await send(() => registerPhone({ name, account: phone, smsCode: code })))) return
    toast('success', '注册成功')
    formSms.phone = phone
    view.value = 'sms'
    Object.assign(registerForm, emptyRegisterForm)
    registerCode.reset()
  }

  /** The account that the service let in; otherwise the user has been told why not. */
  function admitted(answer: ApiResponse<LoginUser> | undefined, account: string) {
    if (!answer?.data) return undefined
    const { data, message = '' } = answer
    if (data.code === 1000) {
      if (account !== storage.text('userAccount')) forgetTraces()
      storage.setText('userAccount', account)
      return data
    }
    if (data.code === 1002) void offerRegistration(message)
    else toast('error', message)
    return undefined
  }

  async function offerRegistration(message: string) {
    const accepted = await ask(message, {
      title: '温馨提示',
      type: 'info',
      confirmButtonText: '立即注册',
      showCancelButton: false,
    })
    if (!accepted) return
    registerForm.phone = form.account || formSms.phone
    view.value = 'register'
  }

  async function chooseRole(account: LoginUser) {
    storage.setText('AuthoriZation', account.token)
    // A role that somebody else worked in is none of this account's: the services would refuse all it asks.
    storage.remove('lxuUid')
    user.value = account
    view.value = 'roles'
    if (checked.value) await saveForm(form)
  }

  return reactive({
    view,
    busy,
    user,
    form,
    checked,
    savesAccounts,
    formSms,
    smsCode,
    registerForm,
    registerCode,
    login,
    loginBySms,
    register,
  })
}
