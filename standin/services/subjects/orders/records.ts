import type { GoodsOrder } from '#contract/records/order'
import type { Stored } from '../../store/collection'
import { collection, type Collections } from '../../store/declared'
import type { Income } from '../finance/records'

/** An income that begins when the order is paid. */
export type Earning = Omit<Income, 'id' | 'orderId' | 'createTime' | 'settlesAt'>

export interface OrderRecord extends Stored, Omit<GoodsOrder, 'orderStatusMsg'> {
  /** The customer. */
  userId: number
  /** The shop that sells. */
  orgId?: number
  /** The order link that it came through. */
  shareId?: number
  /** The group in which the customer asked about the goods. */
  groupId?: number
  /** Goods that were found through an inquiry of factories. */
  aiFind?: boolean
  /** Settled with the order: quotes may change before it is paid. */
  earnings?: Earning[]
}

export const collections = { goodsOrders: collection<OrderRecord>() }

declare module '../../world' {
  interface World extends Collections<typeof collections> {}
}
