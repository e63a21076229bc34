import type { ShareSubject, ShareType } from '#contract/records/share'
import type { QuoteType } from '#contract/records/quote'
import type { Stored } from '../../store/collection'
import { collection, type Collections } from '../../store/declared'

/** A product that an order link offers; what it costs is looked up whenever it is shown. */
export interface SharedLine {
  productId: number
  /** Local goods, once reviewed: the link's own copy of the product, which only the shop corrects. */
  reviewedId?: number
  skuId: number
  quoteType: QuoteType
  quantity: number
  parentDemandId: number
}

/** Something shared by a code that others scan. */
export interface Share extends Stored {
  shareType: ShareType
  quoteType: QuoteType
  userId: number
  orgId?: number
  /** Days. */
  efficaciousTime: number
  startTime: string
  endTime: string
  number: number
  /** Order links of local goods wait for their review. */
  waiting?: boolean
  childDemandId?: number
  /** Inquiries: lines of demands that are to be quoted, and how often that was done through the code. */
  lineIds?: number[]
  submissions?: number
  shareBusinessRelList: ShareSubject[]
  /** Order links have the rest. */
  projectId?: number
  addressId?: number
  goods?: SharedLine[]
}

export const collections = { shares: collection<Share>() }

declare module '../../world' {
  interface World extends Collections<typeof collections> {}
}
