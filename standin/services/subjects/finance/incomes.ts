import type { Income } from './records'

/** In transit until the sale is settled; then it can be withdrawn, unless the buyer had the money back. */
export function incomeState({ refunded, paidOut, settlesAt }: Income) {
  if (refunded) return 'refunded'
  if (paidOut) return 'withdrawn'
  return settlesAt > Date.now() ? 'inTransit' : 'settled'
}
