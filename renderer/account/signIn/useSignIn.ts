import { computed, onScopeDispose, reactive, ref, shallowRef, watch } from 'vue'
import { isTest } from '#contract/endpoints'
import type { LoginUser } from '#contract/records/account'
import { act } from '@/core/forms/act'
import { ask, toast } from '@/core/prompts'
import { type ApiResponse, speakingAs } from '@/core/request'
import { storage } from '@/core/storage'
import { loginForIm, loginSmsCodeForIm, registerPhone } from '@/services/accountImApi'
import { saveAccount, savedForm, saveForm, type SignInForm } from '@/session/signIn/savedSignIns'
import { type Admitted, beginSignIn } from '@/session/signIn/signIn'
import { useSmsCode } from './useSmsCode'

export type View = 'password' | 'sms' | 'register' | 'roles'

const isLongEnough = (phone: string) => phone.length === 11
const isMobile = (phone: string) => /^1[3-9]\d{9}$/.test(phone)
const emptyRegisterForm = { name: '', phone: '', code: '' }

export type SignIn = ReturnType<typeof useSignIn>

/** The three ways into an account. Each ends at the choice of a role, with the account as `admitted`. */
export function useSignIn() {
  const view = ref<View>('password')
  const admitted = shallowRef<Admitted>()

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

  /** The call that the shown form waits for. One that was left gets no answer any more. */
  const sending = shallowRef<AbortController>()
  const busy = computed(() => Boolean(sending.value))
  function leaveForm() {
    sending.value?.abort()
    sending.value = undefined
  }
  watch(view, leaveForm, { flush: 'sync' })
  onScopeDispose(leaveForm)

  /** What went wrong with it has been told, and the form stays as it is. */
  async function send<T>(call: (left: AbortSignal) => Promise<ApiResponse<T> | undefined>) {
    if (busy.value) return undefined
    const own = (sending.value = new AbortController())
    const answer = await act(() => call(own.signal))
    if (sending.value === own) sending.value = undefined
    return answer
  }

  /** Asks the services to let an account in. Otherwise the user has been told why not. */
  async function enter(account: string, call: () => Promise<ApiResponse<LoginUser> | undefined>) {
    let signal: AbortSignal | undefined
    const answer = await send((left) => {
      signal = AbortSignal.any([beginSignIn(), left])
      return speakingAs({ headers: {}, signal }, call)
    })
    if (!answer?.data || signal?.aborted) return undefined
    const { data: user, message = '' } = answer
    const code = Number(user.code)
    if (code === 1000) return { user, account }
    if (code === 1002) void offerRegistration(message)
    else toast('error', message)
    return undefined
  }

  async function login() {
    const typed = { ...form }
    const account = await enter(typed.account, () => loginForIm(typed))
    if (!account) return
    if (!account.user.chooseRole?.length) {
      toast('error', '当前账号没有角色信息')
      return
    }
    await chooseRole(account, typed)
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
    const account = await enter(phone, () => loginSmsCodeForIm({ account: phone, smsCode: code }))
    if (account) await chooseRole(account, { ...form })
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
    if (view.value === 'register') view.value = 'sms'
    Object.assign(registerForm, emptyRegisterForm)
    registerCode.reset()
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

  async function chooseRole(account: Admitted, toRemember: SignInForm) {
    admitted.value = account
    view.value = 'roles'
    if (checked.value) await saveForm(toRemember)
  }

  return reactive({
    view,
    busy,
    admitted,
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
