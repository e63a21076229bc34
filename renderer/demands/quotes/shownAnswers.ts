import {
  agentChildDemandPage,
  demandRelGetDetail,
  getProjectMaterialsDetail,
  inquiryProductInfo,
  queryProductByChildMaterialsRelIds,
  queryWholesaleProductDetail,
} from '@/services/demandApi'
import { localChildDemandPage, shareRecordPage } from '@/services/localDemandApi'
import { getProjectMaterialsPage, queryProjectProductChild, queryProjectProductChildCount } from '@/services/projectApi'

/** What shows quotes, or how many there are: once one has changed, all of them ask anew. */
export const quoteQueries = [
  inquiryProductInfo,
  queryWholesaleProductDetail,
  queryProductByChildMaterialsRelIds,
  queryProjectProductChild,
  queryProjectProductChildCount,
  demandRelGetDetail,
  getProjectMaterialsDetail,
  getProjectMaterialsPage,
  agentChildDemandPage,
  localChildDemandPage,
  shareRecordPage,
]
