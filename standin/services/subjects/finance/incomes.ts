import type { IncomeRow } from '#contract/records/income'
import type { Income } from './records'

/** In transit until the sale is settled; then it can be withdrawn, unless the buyer had the money back. */
export function incomeState({ refunded, paidOut, settlesAt }: Income) {
  if (refunded) return 'refunded'
  if (paidOut) return 'withdrawn'
  return settlesAt > Date.now() ? 'inTransit' : 'settled'
}

export const incomeView = ({ id, orderId, skuId, goodsId, ...income }: Income): IncomeRow => {
  const { image, productName, cateName, createTime, goodsLxuName, payPrice, price } = income
  return {
    id,
    image,
    productName,
    cateName,
    createTime,
    linkId: orderId,
    goodsLxuName,
    payPrice,
    price,
    skuId: skuId?.toString(),
    goodsId: goodsId?.toString(),
  }
}
