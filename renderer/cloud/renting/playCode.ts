import { type EffectScope, effectScope } from 'vue'
import { usePayCode } from '@/components/payment/usePayCode'
import { currentSignIn, payload } from '@/core/request'
import { stopwatch } from '@/core/timing/clocks'
import { paymentPlayGame } from '@/services/seahorseApi'
import { playOrders } from './playOrders'

/** How often all orders are asked about, and not just the one whose code is shown. */
const pace = 30_000

let followed: EffectScope | undefined

/**
 * Orders one use and shows its code. Who has scanned it may pay when the dialog is closed again, or when it shows another
 * one: all orders are followed until the next dialog follows them, or as long as the user is signed in.
 */
export function playCode(paid: (outTradeNo: string) => unknown, isShown: () => boolean) {
  followed?.stop()
  const scope = effectScope(true)
  followed = scope
  currentSignIn().addEventListener('abort', () => scope.stop())
  let shown = ''
  let trade = ''
  let sinceAll = stopwatch()
  const code = scope.run(() => usePayCode(() => paid(trade)))!
  function findPaid() {
    if (sinceAll() < pace) return isShown() ? playOrders.findPaid(shown) : undefined
    sinceAll = stopwatch()
    return playOrders.findPaid()
  }
  async function isPaid() {
    if (isShown()) playOrders.prolong(shown)
    trade = (await findPaid()) ?? ''
    return Boolean(trade)
  }
  void code.take(async () => {
    const { outTradeNo, jsConfig } = await payload(paymentPlayGame())
    playOrders.add(outTradeNo)
    shown = outTradeNo
    return { codeUrl: jsConfig.codeUrl, isPaid }
  })
  return code
}
