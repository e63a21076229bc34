// Front API: orders of digital materials. What has been bought is kept by the mall.
import type { MaterialOrder, MaterialOrderItem } from '#contract/records/income'
import type { Rows } from '#contract/records/rows'
import type { Id } from '@/core/operation'
import { front } from './platform'

/** The user's orders of digital materials. */
export const userOrderList = front.get<Rows<MaterialOrder>>('/api/front/user/order/list')
export const orderItems = front.get<MaterialOrderItem[], [outTradeNo: Id]>('/api/front/data/order/item/{outTradeNo}')

export { assetListByPage as listPurchasedAssets } from './buyerMallApi'
