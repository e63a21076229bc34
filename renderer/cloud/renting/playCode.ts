import { type EffectScope, effectScope } from 'vue'
import { usePayCode } from '@/components/payment/usePayCode'
import { currentSignIn, payload } from '@/core/request'
import { findPayRecord, paymentPlayGame } from '@/services/seahorseApi'

let followed: EffectScope | undefined

/**
 * Orders one use and shows its code. Who has scanned it may pay when the dialog is closed again: the order is followed
 * until the next one, or as long as the user is signed in.
 */
export function playCode(paid: (outTradeNo: string) => unknown) {
  followed?.stop()
  const scope = effectScope(true)
  followed = scope
  currentSignIn().addEventListener('abort', () => scope.stop())
  let trade = ''
  const code = scope.run(() => usePayCode(() => paid(trade)))!
  void code.take(async () => {
    const { outTradeNo, jsConfig } = await payload(paymentPlayGame())
    const isPaid = async () => {
      const record = await findPayRecord({ outTradeNo })
      trade = outTradeNo
      return Boolean(record?.data)
    }
    return { codeUrl: jsConfig.codeUrl, isPaid }
  })
  return code
}
