import { timeText } from '../../times'
import type { World } from '../../world'
import { phoneOf } from '../account/views'
import type { Bill } from './records'

export const balanceOf = ({ wallets }: World, userId: number) => wallets.get(userId)?.balance ?? 0

const cents = (yuan: number) => Math.round(yuan * 100) / 100

/** Books a recharge or a payment: the balance changes and a bill tells why. False when the balance doesn't suffice. */
export function book(world: World, userId: number, bill: Pick<Bill, 'type' | 'transactionType' | 'number' | 'linkId'>) {
  const { wallets, bills, users } = world
  const change = bill.type === 'pay_order' ? -bill.number : bill.number
  const balance = cents(balanceOf(world, userId) + change)
  if (balance < 0) return false
  wallets.add({ id: userId, balance })
  const user = users.get(userId)
  bills.add({
    ...bill,
    userId,
    add_time: timeText(),
    staffUserName: user?.realName ?? '',
    staffPhone: phoneOf(world, user),
  })
  return true
}
