import { timeText } from '../../times'
import type { World } from '../../world'
import { phoneOf } from '../account/views'
import type { Bill } from './records'

export const balanceOf = ({ wallets }: World, userId: number) => wallets.get(userId)?.balance ?? 0

export const cents = (yuan: number) => Math.round(yuan * 100) / 100

export const sumOf = (rows: { price: number }[]) => cents(rows.reduce((sum, { price }) => sum + price, 0))

/**
 * Books a recharge, a payment or a refund: the balance changes and a bill tells why, and for whom, where somebody pays
 * on another's behalf. False when the balance doesn't suffice.
 */
export function book(
  world: World,
  userId: number,
  bill: Pick<Bill, 'type' | 'transactionType' | 'number' | 'linkId'> & Partial<Pick<Bill, 'add_time'>>,
  buyerId = userId,
) {
  const { wallets, bills, users } = world
  const change = bill.type === 'pay_order' ? -bill.number : bill.number
  const balance = cents(balanceOf(world, userId) + change)
  if (balance < 0) return false
  wallets.add({ id: userId, balance })
  const buyer = users.get(buyerId)
  bills.add({
    add_time: timeText(),
    ...bill,
    userId,
    buyerId,
    staffUserName: buyer?.realName ?? '',
    staffPhone: phoneOf(world, buyer),
  })
  return true
}
