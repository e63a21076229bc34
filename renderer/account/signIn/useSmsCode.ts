import { onScopeDispose, reactive, ref } from 'vue'
import { toast } from '@/core/prompts'
import { sendCode } from '@/services/accountImApi'

export type SmsCode = ReturnType<typeof useSmsCode>

/** Sends codes to a phone; the next one may be asked for after a minute. */
export function useSmsCode(isPhone: (phone: string) => boolean, failed?: string) {
  /** Seconds left until then. */
  const sendNumber = ref(0)
  const isSendIng = ref(false)
  let timer: ReturnType<typeof setInterval> | undefined

  async function send(phone: string) {
    if (!isPhone(phone)) {
      toast('error', '请输入正确的手机号')
      return
    }
    if (isSendIng.value || sendNumber.value) return
    isSendIng.value = true
    const answer = await sendCode({ phone }).catch(() => undefined)
    isSendIng.value = false
    if (answer?.code === 200) {
      toast('success', '短信验证码发送成功')
      countDown()
    } else if (failed) toast('error', failed)
  }

  function countDown() {
    sendNumber.value = 60
    timer = setInterval(() => {
      sendNumber.value--
      if (!sendNumber.value) clearInterval(timer)
    }, 1000)
  }

  function reset() {
    clearInterval(timer)
    sendNumber.value = 0
  }
  onScopeDispose(reset)

  return reactive({ sendNumber, isSendIng, send, reset })
}
