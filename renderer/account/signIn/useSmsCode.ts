import { reactive, ref, toRef } from 'vue'
import { act } from '@/core/forms/act'
import { toast } from '@/core/prompts'
import { useCountDown } from '@/core/timing/useTimers'
import { sendCode } from '@/services/accountImApi'

export type SmsCode = ReturnType<typeof useSmsCode>

/** Sends codes to a phone; the next one may be asked for after a minute. */
export function useSmsCode(isPhone: (phone: string) => boolean, failed?: string) {
  const count = useCountDown()
  /** Seconds left until then. */
  const sendNumber = toRef(count, 'left')
  const isSendIng = ref(false)

  async function send(phone: string) {
    if (!isPhone(phone)) {
      toast('error', '请输入正确的手机号')
      return
    }
    if (isSendIng.value || sendNumber.value) return
    isSendIng.value = true
    const sent = await act(() => sendCode({ phone }), { done: '短信验证码发送成功', failed })
    isSendIng.value = false
    if (sent) count.start(60)
  }

  function reset() {
    count.stop()
    count.left = 0
  }

  return reactive({ sendNumber, isSendIng, send, reset })
}
