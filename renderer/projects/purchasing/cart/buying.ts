import { fitOneLink, unitPrice } from '#contract/quotes'
import type { Project } from '#contract/records/project'
import type { QuotedGoods, QuoteType } from '#contract/records/quote'
import { openDialog } from '@/components/dialogs/openDialog'
import { toast } from '@/core/prompts'
import { CreateOrder } from '@/demands'

/** What the shop asks the cart for. Goods that were taken out: null shows them, too. */
export interface CartQuestion {
  quoteTypeList: QuoteType[]
  deleteFlag: boolean | null
  keywords: string
}

/** Taken out of the cart, or no longer sold. */
export const isGone = ({ deleteFlag, storeProductResponse }: QuotedGoods) =>
  deleteFlag || storeProductResponse.isShow !== 1

/** Makes an order link out of goods that fit into one. True when it has been applied for. */
export async function orderGoods(selections: QuotedGoods[], projectDetail: Project) {
  if (!fitOneLink(selections.map(({ quoteType }) => quoteType)))
    return toast('error', '不能同时选择本地询价产品和其他产品生成下单链接')
  for (const goods of selections) goods.storeProductResponse.price = unitPrice(goods)
  return openDialog(CreateOrder, { selections, projectDetail })
}
