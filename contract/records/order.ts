/** Goods that a customer has ordered from a shop. Amounts are in yuan. */

export interface GoodsOrderLine {
  productId: number
  image?: string
  productName: string
  storeName: string
  brandName?: string
  brandLogUrl?: string
  /** Specification. */
  sku?: string
  price?: number
  vipPrice?: number
  payNum?: number
  cartNum?: number
  /** Bought by area: so many square metres. */
  isSingleArea?: boolean
  procurementArea?: number
}

export interface GoodsOrder {
  orderId: string
  /** Number of the payment. */
  outTradeNo?: string
  /** Its state in words. */
  orderStatusMsg: string
  paid: boolean
  /** 0 to be sent (or fetched), 1 on its way, 2 received, 3 done. */
  status: 0 | 1 | 2 | 3
  /** 0 none, 1 the shop looks at it, 2 refunded, 3 refused. */
  refundStatus: 0 | 1 | 2 | 3
  /** Why the shop refuses; why the customer asks, and what they add. */
  refundReason?: string
  refundReasonWap?: string
  refundReasonWapExplain?: string
  refundReasonTime?: string | null
  /** 1 delivered, 2 fetched by the customer. */
  shippingType: 1 | 2
  createTime: string
  payTime?: string
  deliverTime?: string
  payTypeStr?: string
  realName?: string
  userPhone?: string
  userAddress?: string
  mark?: string
  /** By a carrier, by a courier, or nothing to bring. */
  deliveryType?: 'express' | 'send' | 'fictitious'
  /** Carrier and tracking number, or courier and their phone. */
  deliveryName?: string
  deliveryId?: string
  proTotalPrice: number
  payPostage?: number
  couponId?: number
  couponPrice?: number
  useIntegral?: number
  deductionPrice?: number
  payPrice: number
  orderInfoList: GoodsOrderLine[]
}

/** Materials of a project on their way to be paid. */
export interface MaterialPreOrder {
  /** The signed-in user is the project's creator, who will have them. */
  memberIsEqual: boolean
  projectCode?: string
  projectName?: string
  amount: number | string
  orderGoodsApiDTOS?: { thumbnail?: string; goodsName: string; brandName?: string; price: number }[]
}
