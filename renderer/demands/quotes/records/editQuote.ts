import { isLocalQuote } from '#contract/quotes'
import type { SupplierQuote } from '#contract/records/demand'
import type { QuoteType } from '#contract/records/quote'
import { openDialog } from '@/components/dialogs/openDialog'
import EditPrice from '../editor/EditPrice.vue'
import LocalEditPrice from '../local/LocalEditPrice.vue'

/** Opens the form of that kind of quote: a notice may lead from any of them to the platform's. */
export function editQuote(
  { productId, parentDemandId, storeProductInfoResponse: { buyType } }: SupplierQuote,
  { usual, materialId, childDemandId }: { usual: QuoteType; materialId: number | string; childDemandId?: number },
) {
  const type = buyType ?? usual
  if (type === 7) return openDialog(EditPrice, { productId, quoteType: type, childDemandId })
  if (isLocalQuote(type)) return openDialog(LocalEditPrice, { productId, materialId, parentDemandId })
  return openDialog(EditPrice, { productId, parentDemandId })
}
