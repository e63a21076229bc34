import { reactive } from 'vue'
import { fitOneLink, unitPrice } from '#contract/quotes'
import type { Project } from '#contract/records/project'
import type { QuotedGoods } from '#contract/records/quote'
import { openDialog } from '@/components/dialogs/openDialog'
import { attempts } from '@/core/forms/act'
import { tickedNow } from '@/core/lists/tickedNow'
import type { Ticks } from '@/core/lists/useTicks'
import { toast } from '@/core/prompts'
import { copyOf } from '@/core/values/copyOf'
import { queryProjectProductChild } from '@/services/projectApi'
import { markOpening } from '@/session/pages/markWish'
import CreateOrder from './order/CreateOrder.vue'

/** The drawer may be closed and opened again meanwhile. */
const linking = attempts()

/** The drawer reads the unit price of the link from the products. The quantities that are typed there are the link's alone. */
export async function orderGoods(ticks: Ticks<QuotedGoods>, projectDetail: Project, isService = false) {
  const mayOpen = markOpening()
  const selections = reactive(copyOf(await tickedNow(ticks, queryProjectProductChild)))
  if (!selections.length || !mayOpen()) return undefined
  if (!fitOneLink(selections.map(({ quoteType }) => quoteType)))
    return toast('error', '不能同时选择本地询价产品和其他产品生成下单链接')
  for (const goods of selections) goods.storeProductResponse.price = unitPrice(goods)
  return openDialog(CreateOrder, { selections, projectDetail, isService, attempt: linking(projectDetail.id) })
}
