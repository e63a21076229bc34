/**
 * What somebody asks for goods: the quotes of suppliers and service providers, and wholesale goods within a project.
 * Money is in yuan, add points are percentages, sizes are in millimetres. Rules for them stand in `quotes.ts`.
 */

/** 1 platform inquiry, 2 to 4 local inquiry, 5 direct wholesale, 6 wholesale of recommended goods, 7 scene service. */
export type QuoteType = 1 | 2 | 3 | 4 | 5 | 6 | 7

/** What a quote is asked at. Only the first entry of a product counts; its id is the SKU. */
export interface QuotePrice {
  id: number
  /** Specification. */
  suk?: string
  image?: string
  /** What the supplier asks. */
  cost?: number
  wholesalePrice?: number
  price?: number
  suggestPrice?: number
  /** The tag price, which a discount is measured against. */
  otPrice?: number
  /** A fraction of the retail price. */
  grossMargin?: number
  grossMarginShow?: string
}

/** What goods measure, and what bringing and fitting one piece costs. */
export interface QuoteLogistics {
  length?: number
  width?: number
  height?: number
  materials?: string
  freightAmount?: number
  installAmount?: number
  installExplain?: string
  /** Days until supply; 0 is in stock. */
  supplyDay?: number
  remark?: string
}

export interface QuoteExtension extends QuoteLogistics {
  id?: number | null
  /** 1 finished goods; all others are made to order. */
  customType?: number
  /** Days for which the quote holds. */
  quoteNumber?: number
  settleStage?: string
  /** Addresses joined by commas. */
  attachmentUrl?: string
}

export interface AddPoints {
  platformAddPoint?: number
  smallAddPoint?: number
  localAddPoint?: number
}

/** What wholesale goods are sold at within one project. */
export interface ProjectPrice extends QuoteLogistics, AddPoints {
  id: number
  projectId?: number
  skuId?: number
  /** The referral commission, where the project has one of its own. */
  guideAddPoint?: number
  alterPrice?: number
  smallGrossAmount?: number
}

/** A product as somebody has quoted it. Nothing is known of one that is gone. */
export interface QuotedProduct extends AddPoints {
  id?: number
  storeName?: string
  image?: string
  unitName?: string
  /** The type of quote that it was saved as. */
  buyType?: QuoteType
  /** The supplier user of whoever quoted it. */
  supplierId?: number
  supplierBrandId?: number
  supplierBrandName?: string
  supplierUser?: { orgId?: number; orgName: string; legal?: string; phone?: string }
  /** 1: on the shelf. */
  isShow?: number
  /** JSON text: addresses of its pictures. */
  sliderImage?: string
  /** Its description, as rich text. */
  content?: string
  /** The properties that a version is told apart by, such as colour and fabric. */
  attr?: { id?: number | null; attrName?: string; attrValues?: string }[]
  /** What is no longer sold may have none. */
  attrValue?: QuotePrice[]
  storeProductExtend?: QuoteExtension
  /** Wholesale goods have it. */
  storeProductAlterPrice?: ProjectPrice
  guideAddPoint?: number
  brandAddPoint?: number
  smallGrossAmount?: number
  /** Unit price within an order link, set by whoever puts the product there. */
  price?: number
}

/** A brand that quotes name. */
export interface BrandInquiry {
  id: number
  brandName: string
}

/** A quoted product on a project's list of goods to buy. */
export interface QuotedGoods {
  id: number
  productChildDemandRelId: number
  productId: number
  parentDemandId: number
  childDemandId?: number
  skuId: number
  quoteType: QuoteType
  quantity?: number
  /** It was taken from the list. */
  deleteFlag: boolean
  orgName?: string
  customerUserList?: { uid: number }[]
  storeProductResponse: QuotedProduct
}

/** What an order link comes to. Sums of money have two decimals, the grand total has as many as it needs. */
export interface OrderTotals {
  totalQuantity: number
  totalFreightAmount: string
  totalInstallAmount: string
  totalGoodPrice: string
  totalPrice: number
}
