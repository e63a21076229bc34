import { fitOneLink, unitPrice } from '#contract/quotes'
import type { Project } from '#contract/records/project'
import type { QuotedGoods } from '#contract/records/quote'
import { openDialog } from '@/components/dialogs/openDialog'
import { toast } from '@/core/prompts'
import CreateOrder from './order/CreateOrder.vue'

/** The drawer reads the unit price of the link from the products. */
export async function orderGoods(selections: QuotedGoods[], projectDetail: Project, isService = false) {
  if (!fitOneLink(selections.map(({ quoteType }) => quoteType)))
    return toast('error', '不能同时选择本地询价产品和其他产品生成下单链接')
  for (const goods of selections) goods.storeProductResponse.price = unitPrice(goods)
  return openDialog(CreateOrder, { selections, projectDetail, isService })
}
