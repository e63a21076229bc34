import { storage } from '@/core/storage'
import { findPayRecord } from '@/services/seahorseApi'

/** How long the payment service takes a code. By then another one may have replaced it here. */
const payable = 2 * 3_600_000

const all = () => storage.record('playOrders') ?? []

/** Uses that were ordered here with a code, until a rented machine has played for them. */
export const playOrders = {
  add(outTradeNo: string) {
    const order = { outTradeNo, user: storage.text('lxuUid'), orderedAt: Date.now() }
    storage.setRecord('playOrders', [order, ...all()])
  },

  remove(outTradeNo?: string) {
    storage.setRecord(
      'playOrders',
      all().filter((order) => order.outTradeNo !== outTradeNo),
    )
  },

  has: (outTradeNo: string) => all().some((order) => order.outTradeNo === outTradeNo),

  /** The latest of the user's that is paid. */
  async findPaid() {
    const own = all().filter(({ user }) => user === storage.text('lxuUid'))
    for (const { outTradeNo, orderedAt } of own) {
      const answer = await findPayRecord({ outTradeNo }).catch(() => undefined)
      if (answer?.data) return outTradeNo
      if (answer && Date.now() > orderedAt + payable) playOrders.remove(outTradeNo)
    }
    return undefined
  },
}
