import { ref, shallowReactive } from 'vue'
import { storage } from '@/core/storage'

/**
 * Payments under way, by user and by what they are for: each ends with whether it was paid. They outlive the screens that
 * began them, so that who comes back pays no second time.
 */
const payments = shallowReactive(new Map<string, Promise<boolean>>())
const nameOf = (what: string) => `${storage.text('lxuUid')} ${what}`

export const isBeingPaid = (what: string) => payments.has(nameOf(what))
/** Whether the payment that is under way succeeds; false without one. */
export const isPaidYet = async (what: string) => Boolean(await payments.get(nameOf(what)))

/** Whether a dialog opens while what it asks to be paid for is being paid already: that payment ends in this opening. */
export function useBegunPayment(what: string, paid: () => void) {
  const isBegun = ref(isBeingPaid(what))
  void isPaidYet(what).then((isPaid) => (isPaid ? paid() : (isBegun.value = false)))
  return isBegun
}

export function payOnce(what: string, pay: () => Promise<boolean>) {
  const name = nameOf(what)
  const known = payments.get(name)
  if (known) return known
  const payment = pay().finally(() => payments.delete(name))
  payments.set(name, payment)
  return payment
}
