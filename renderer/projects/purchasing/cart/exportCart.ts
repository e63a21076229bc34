import { withLocalTypes } from '#contract/quotes'
import type { QuotedGoods } from '#contract/records/quote'
import { readAnew } from '@/core/answers'
import { changesEnd, isChanging } from '@/core/runningChanges'
import { act, orTell } from '@/core/forms/act'
import { tickedNow } from '@/core/lists/tickedNow'
import type { Ticks } from '@/core/lists/useTicks'
import { toast } from '@/core/prompts'
import { fileNameIn } from '@/core/values/format'
import { saveExport } from '@/core/desktop/saveExport'
import { exportQuote, queryProjectProductChild } from '@/services/projectApi'
import type { CartQuestion } from './buying'

/**
 * Has a budget written of the ticked goods, or of all of the chosen types and state, and saves it. True once it is written,
 * wherever the user then puts it.
 */
export async function exportCart(
  projectId: number,
  { quoteTypeList, deleteFlag }: CartQuestion,
  ticks?: Ticks<QuotedGoods>,
) {
  await changesEnd()
  if (isChanging()) {
    toast('warning', '还有修改正在保存，请稍后再导出')
    return false
  }
  // Customers get it: the screen shows the same goods and sums.
  const chosen = ticks && (await tickedNow(ticks, queryProjectProductChild))
  const isRead = chosen ? chosen.length : await orTell(readAnew(queryProjectProductChild))
  if (!isRead) return false
  const written = await act(() =>
    exportQuote({
      projectId,
      quoteTypeList: withLocalTypes(quoteTypeList),
      deleteFlag,
      productChildDemandRelIds: chosen?.map((goods) => goods.productChildDemandRelId),
    }),
  )
  if (!written) return false
  const address = written.data?.fileName ?? ''
  void saveExport(address, fileNameIn(address) || '报价清单.xlsx')
  return true
}
