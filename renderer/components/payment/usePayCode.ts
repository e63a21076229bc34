import { onScopeDispose, reactive } from 'vue'
import { toast } from '@/core/prompts'
import { toastOnce } from '@/core/toastOnce'
import { stopwatch } from '@/core/timing/clocks'
import { useTimers } from '@/core/timing/useTimers'

interface PayOrder {
  codeUrl: string
  isPaid: () => Promise<boolean>
}

const lifetime = 30 * 60_000
const pace = 2000

/**
 * A code that is paid with a phone; `PayCode` draws it. `paid` is called once it is. Who has scanned a code may pay it after
 * it has lapsed here or another one has come: all are watched until the calling scope ends.
 */
export function usePayCode(paid: () => unknown) {
  const shown: { url: string; state: 'none' | 'loading' | 'payable' | 'lapsed' } = { url: '', state: 'none' }
  const code = reactive({ ...shown, take, refresh })
  let wanted: (() => Promise<PayOrder>) | undefined
  let taken = 0
  let age = stopwatch()
  /** What tells that a code is paid, and that code. */
  const unpaid = new Map<PayOrder['isPaid'], string>()

  /** Orders a code and shows it. Until it is there none can be paid, since the last one may be over another amount. */
  async function take(order: () => Promise<PayOrder>) {
    wanted = order
    const own = ++taken
    code.state = 'loading'
    try {
      const { codeUrl, isPaid } = await order()
      if (own !== taken) return
      Object.assign(code, { url: codeUrl, state: 'payable' })
      age = stopwatch()
      unpaid.set(isPaid, codeUrl)
    } catch {
      if (own !== taken) return
      code.state = 'lapsed'
      toastOnce('error', '获取支付二维码失败')
    }
  }
  async function refresh() {
    if (wanted) await take(wanted)
  }

  useTimers().every(pace, (ended) => {
    if (code.state === 'payable' && age() >= lifetime) code.state = 'lapsed'
    unpaid.forEach((_, isPaid) => look(isPaid, ended))
  })
  async function look(isPaid: PayOrder['isPaid'], ended: AbortSignal) {
    const isDone = await isPaid().catch(() => false)
    const url = unpaid.get(isPaid)
    if (!isDone || ended.aborted || !unpaid.delete(isPaid)) return
    // Nobody shall pay a second one by mistake.
    if (url !== code.url) code.state = 'lapsed'
    toast('success', '充值成功')
    paid()
  }
  onScopeDispose(() => taken++)

  return code
}
