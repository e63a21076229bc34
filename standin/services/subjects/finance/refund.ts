import { found, refuse } from '../../http/answers'
import type { World } from '../../world'
import { book } from './balance'
import { incomeState } from './incomes'
import type { MaterialSale } from './records'
import { orderNumber } from './sell'

/**
 * Gives the money for a material back to whoever paid it, as long as nobody has it for good: the buyer hands the material
 * back, and its seller and the platform earn nothing by it.
 */
export function refund(world: World, sale: MaterialSale, skuId: number) {
  const { store, incomes, assets } = world
  const orderId = orderNumber(sale)
  const { price } = found(
    sale.items.find((item) => item.skuId === skuId),
    '订单商品',
  )
  const shares = incomes.where((income) => income.orderId === orderId && income.skuId === skuId)
  if (!shares.every((income) => incomeState(income) === 'inTransit')) refuse('订单已结算，无法退款')
  return store.step(() => {
    if (price) {
      const bill = { type: 'pay_refund', transactionType: 1, number: price, linkId: orderId } as const
      book(world, sale.payerId, bill, sale.buyerId)
    }
    for (const income of shares) incomes.change(income, { refunded: true })
    const asset = assets.find((one) => one.orderId === orderId && one.skuId === skuId)
    if (asset) assets.remove(asset)
  })
}
