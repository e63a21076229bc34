import { notBuiltYet } from '@/components/states/notBuiltYet'

/** A demand in a drawer, without leaving the screen. */
export const DemandDrawer = notBuiltYet<{ parentDemandId: number; childDemandId: number }>('需求详情')

/** The quotes for a product, by the ids of its quote lines joined by commas. */
export const PriceRecord = notBuiltYet<{ productId: string; childDemandMaterialsRelIds: string }>('报价记录')
