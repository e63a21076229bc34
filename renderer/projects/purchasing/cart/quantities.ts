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

/** Quick changes are sent one after the other, so that the last one is the one that stays. */
export async function storeQuantity(line: number, quantity: number) {
  const change = { quantity }
  underway.set(line, change)
  const send = () => inTurn(`quantity ${line}`, () => updateProductQuantity({ id: line, quantity }))
  const isStored = await act(send, { done: '修改成功' })
  if (underway.get(line) === change) underway.delete(line)
  if (isStored) askAgain(queryProjectProductChild)
  else await makeStale(queryProjectProductChild)
}
