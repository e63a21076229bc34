import type { FindAddresses, QuoteProduct } from '#contract/records/sourcing'
import type { Stored } from '../../store/collection'
import { collection, type Collections } from '../../store/declared'

/** Goods that a customer describes and a shop looks for. */
export interface FindDemand extends Stored, FindAddresses {
  requirementNo: string
  /** The customer. */
  userId: number
  /** The shop that looks for them. */
  orgId: number
  description: string
  pictures: string[]
  intendedPrice?: number
  quantity: number
  createTime: string
  quoteDeadline?: string
  /** 1 new, 2 factories have been asked, 3 ended by the customer. */
  status: 1 | 2 | 3
}

/** A factory has been asked. */
export interface FindInquiry extends Stored {
  demandId: number
  orgId: number
  createTime: string
}

/** What it quotes. */
export interface FindQuote extends Stored {
  demandId: number
  /** The factory. */
  orgId: number
  product: Omit<QuoteProduct, 'id'>
  createTime: string
  validityTime: string
  delivered: boolean
  /** The customer has ordered it. */
  orderId?: number
}

/** A note on the way of an order. */
interface FollowUp extends Stored {
  orderId: number
  userId: number
  content: string
  images: string
  videoUrl: string
  createTime: string
}

export const collections = {
  findDemands: collection<FindDemand>(),
  findInquiries: collection<FindInquiry>(501),
  findQuotes: collection<FindQuote>(1001),
  followUps: collection<FollowUp>(),
}

declare module '../../world' {
  interface World extends Collections<typeof collections> {}
}
