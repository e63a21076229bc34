import type { QuotedProduct, QuoteType } from './quote'

/** 1 an inquiry that suppliers answer, 2 a local demand, 3 an order link that one customer orders through. */
export type ShareType = 1 | 2 | 3

/** 1 in effect, 2 expired, 3 waiting for its review. */
export type ShareStatus = 1 | 2 | 3

/** What an inquiry is about: a style and a category of products. */
export interface ShareSubject {
  tagId: string
  tagName: string
  categoryId: string
  categoryName: string
}

/** A product that an order link offers. */
export interface SharedGoods {
  productId: number
  skuId: number
  quantity: number
  quoteTypeStatus: QuoteType
  parentDemandId: number
  childDemandMaterialsRelIds?: string
  projectMaterialsId?: number
  /** With the unit price of the link as `price`. */
  storeProductResponse: QuotedProduct
}

/** The order that a customer has placed through a link. */
export interface SharedOrder {
  orderId: string
  totalPrice: number
  paid: boolean
  /** 0 to be sent, 1 on its way, 2 received, 3 done. */
  status: 0 | 1 | 2 | 3
  /** 0 none, 1 asked for, 2 refunded, 3 being refunded. */
  refundStatus: 0 | 1 | 2 | 3
}

/** Something shared by a code that others scan. */
export interface ShareRecord {
  id: number
  shareType: ShareType
  shareStatus: ShareStatus
  /** Days. */
  efficaciousTime: number
  /** How many orders or quotes it takes, and how many came. */
  number: number
  useNumber: number
  /** The shop whose link it is. */
  orgName?: string
  startTime: string
  endTime: string
  /** Inquiries: what is to be quoted. */
  quoteType?: QuoteType
  shareBusinessRelList?: ShareSubject[]
  /** Order links have the rest. */
  projectId?: number
  addressId?: number
  businessRelResponseList?: SharedGoods[]
  storeOrder?: SharedOrder
}
