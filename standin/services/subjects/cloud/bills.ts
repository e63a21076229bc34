/*
 * Works out what a use costs once its machine has ended. Nothing runs on a timer: routes call
 * `settle` before they read bills or the balance.
 */
import type { World } from '../../world'
import { balanceOf, book } from '../finance/balance'
import { endOf, isRunning } from './computers'

export const hourMoney = 1.2
/** One use of a consumer. */
export const timeMoney = 9.9

export const minutesOf = ({ startTime, endTime = startTime }: { startTime: number; endTime?: number }) =>
  Math.ceil((endTime - startTime) / 60_000)

/** Makes the bills of a user's machines that have ended, however they did. */
export function settle(world: World, userId: number) {
  const { streams, computers } = world
  for (const stream of streams.where((one) => one.userId === userId && one.endTime === undefined)) {
    const computer = computers.find(({ cid }) => cid === stream.cid)
    if (!computer || isRunning(computer)) continue
    const endTime = endOf(computer)
    // Started minutes count in full, then cents are rounded: 61 minutes cost 1.22.
    const byTime = Math.round((minutesOf({ ...stream, endTime }) / 60) * hourMoney * 100) / 100
    // A wallet pays no more than it holds, read anew for each bill.
    const owed = { wallet: Math.min(byTime, balanceOf(world, userId)), phone: timeMoney, nobody: 0 }
    const costMoney = owed[stream.paidBy]
    // Setting `endTime` takes the use out of the next `settle`, so it is booked once.
    streams.change(stream, { endTime, costMoney })
    if (stream.paidBy !== 'wallet' || !costMoney) continue
    book(world, userId, { type: 'pay_order', transactionType: 3, number: costMoney, linkId: stream.outTradeNo })
  }
}
