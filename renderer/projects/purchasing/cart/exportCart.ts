import { withLocalTypes } from '#contract/quotes'
import type { QuotedGoods } from '#contract/records/quote'
import { act } from '@/core/forms/act'
import { fileNameIn } from '@/core/values/format'
import { saveExport } from '@/core/desktop/saveExport'
import { exportQuote } from '@/services/projectApi'
import type { CartQuestion } from './buying'

/**
 * Has a budget written of these goods, or of all of the chosen types and state, and saves it. True once it is written,
 * wherever the user then puts it.
 */
export async function exportCart(
  projectId: number,
  { quoteTypeList, deleteFlag }: CartQuestion,
  chosen?: QuotedGoods[],
) {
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
