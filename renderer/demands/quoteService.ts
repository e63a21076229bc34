import { notBuiltYet } from '@/components/states/notBuiltYet'

/** A provider's quote for a service: a new one without `productId`. */
export const QuoteService = notBuiltYet<{
  childDemandId: number
  childDemandMaterialsRel?: number
  productId?: number
}>('服务报价')
