import { onScopeDispose, reactive } from 'vue'
import { toast } from '@/core/prompts'

export interface PayOrder {
  codeUrl: string
  isPaid: () => Promise<boolean>
}

const lifetime = 30 * 60_000
const pace = 2000

/**
 * A code that is paid with a phone; `PayCode` draws it. `paid` is called once it is. Who has scanned a code may pay it after
 * it has lapsed here: it is watched until another one has come or the calling scope ends.
 */
export function usePayCode(paid: () => unknown) {
  const shown: { url: string; state: 'none' | 'loading' | 'payable' | 'lapsed' } = { url: '', state: 'none' }
  const code = reactive({ ...shown, take, refresh })
  let wanted: (() => Promise<PayOrder>) | undefined
  let taken = 0
  let watch: ReturnType<typeof setInterval> | undefined
  let lapse: ReturnType<typeof setTimeout> | undefined

  /** Orders a code and shows it. Until it is there none can be paid, since the last one may be over another amount. */
  async function take(order: () => Promise<PayOrder>) {
    wanted = order
    const own = ++taken
    code.state = 'loading'
    try {
      const { codeUrl, isPaid } = await order()
      if (own !== taken) return
      Object.assign(code, { url: codeUrl, state: 'payable' })
      stop()
      lapse = setTimeout(() => (code.state = 'lapsed'), lifetime)
      follow(isPaid)
    } catch {
      if (own !== taken) return
      code.state = 'lapsed'
      toast('error', '获取支付二维码失败')
    }
  }
  async function refresh() {
    if (wanted) await take(wanted)
  }

  function follow(isPaid: PayOrder['isPaid']) {
    const own = setInterval(async () => {
      const isDone = await isPaid().catch(() => false)
      if (!isDone || watch !== own) return
      stop()
      toast('success', '充值成功')
      paid()
    }, pace)
    watch = own
  }

  function stop() {
    clearInterval(watch)
    clearTimeout(lapse)
    watch = undefined
  }
  onScopeDispose(() => {
    taken++
    stop()
  })

  return code
}
