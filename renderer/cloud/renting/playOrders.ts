import { storage } from '@/core/storage'
import { timeAtServices } from '@/core/timing/clocks'
import { findPayRecord } from '@/services/seahorseApi'

/** Who has scanned a code may pay it so much later. By then another one may have replaced it here. */
const payable = 24 * 3_600_000

const all = () => storage.record('playOrders') ?? []
const payableUntil = () => timeAtServices() + payable

/** Uses that were ordered here with a code, until a rented machine has played for them. */
export const playOrders = {
  add(outTradeNo: string) {
    const order = { outTradeNo, user: storage.text('lxuUid'), payableUntil: payableUntil() }
    storage.setRecord('playOrders', [order, ...all()])
  },

  /** Its code still stands there to be scanned. */
  prolong(outTradeNo: string) {
    const prolonged = all().map((order) =>
      order.outTradeNo === outTradeNo ? { ...order, payableUntil: payableUntil() } : order,
    )
    storage.setRecord('playOrders', prolonged)
  },

  remove(outTradeNo?: string) {
    storage.setRecord(
      'playOrders',
      all().filter((order) => order.outTradeNo !== outTradeNo),
    )
  },

  has: (outTradeNo: string) => all().some((order) => order.outTradeNo === outTradeNo),

  /** The latest of the user's that is paid: of all, or only the given one. */
  async findPaid(only?: string) {
    const own = all().filter(({ user }) => user === storage.text('lxuUid'))
    const wanted = only ? own.filter(({ outTradeNo }) => outTradeNo === only) : own
    for (const { outTradeNo, payableUntil } of wanted) {
      const answer = await findPayRecord({ outTradeNo }).catch(() => undefined)
      if (answer?.code === 200 && answer.data) return outTradeNo
      if (answer && !(payableUntil > timeAtServices())) playOrders.remove(outTradeNo)
    }
    return undefined
  },
}
