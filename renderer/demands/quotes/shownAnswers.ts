import {
  demandRelGetDetail,
  inquiryProductInfo,
  queryProductByChildMaterialsRelIds,
  queryWholesaleProductDetail,
} from '@/services/demandApi'
import { shareRecordPage } from '@/services/localDemandApi'
import { queryProjectProductChild } from '@/services/projectApi'

/** What shows quotes: once one has changed, all of them ask anew. */
export const showQuotes = [
  inquiryProductInfo,
  queryWholesaleProductDetail,
  queryProductByChildMaterialsRelIds,
  queryProjectProductChild,
  demandRelGetDetail,
  shareRecordPage,
]
