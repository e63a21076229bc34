import type { QuotedGoods } from '#contract/records/quote'
import { askAgain, makeStale } from '@/core/answers'
import { act } from '@/core/forms/act'
import { inTurn } from '@/core/forms/inTurn'
import { queryProjectProductChild, updateProductQuantity } from '@/services/projectApi'

/** The latest quantity of each line of a cart that is on its way to the services. */
const underway = new Map<number, { quantity: number }>()

/** Goods as the services tell them, with the quantities that they have yet to store: nothing goes back to a former one. */
export const withUnderway = (goods: QuotedGoods): QuotedGoods => ({
  ...goods,
  ...underway.get(goods.productChildDemandRelId),
})

/** Of quick changes, each waits for the one before, and only the last one is still sent then: it is the one that stays. */
export async function storeQuantity(line: number, quantity: number) {
  const change = { quantity }
  underway.set(line, change)
  const isLast = () => underway.get(line) === change
  const send = async () => (isLast() ? updateProductQuantity({ id: line, quantity }) : undefined)
  const isStored = await act(() => inTurn(`quantity ${line}`, send), { done: '修改成功' })
  if (!isLast()) return
  underway.delete(line)
  if (isStored) askAgain(queryProjectProductChild)
  else await makeStale(queryProjectProductChild)
}
