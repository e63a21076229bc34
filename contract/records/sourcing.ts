import type { BrandMemberProduct } from './brandProduct'

/**
 * Goods that no shop has: a customer describes them, a shop asks factories, these quote, and the customer orders what was
 * delivered. Shop and factory see the same records, by different names.
 */

/** Where the goods are to be received and installed; each part may be missing. */
export interface FindAddresses {
  deliveryProvince?: string
  deliveryCity?: string
  deliveryDistrict?: string
  deliveryDetail?: string
  installProvince?: string
  installCity?: string
  installDistrict?: string
  installDetail?: string
}

interface FindTerms extends FindAddresses {
  id: number
  requirementNo: string
  /** Addresses joined by commas. */
  images?: string
  intendedPrice?: number | string
  quantity: number
  createTime: string
  quoteDeadline?: string
}

/** A demand as the shop sees it that looks for the goods. */
export interface FindRequirement extends FindTerms {
  requirementDescription?: string
  /** The main picture; `images` holds the others. */
  searchImage?: string
  nickname?: string
  isReceivedQuote: boolean
}

/** The same as a factory sees it that was asked; its id is that of the inquiry. */
export interface ReceivedDemand extends FindTerms {
  requirementDetail?: string
  nickName?: string
  isQuoted: boolean
}

/** A factory that may be asked. */
export interface FactoryCandidate {
  supplierOrgId: number
  orgShortName: string
  legalRepre?: string
  phone?: string
  address?: string
  /** 1: it has been asked. */
  isInquiry: number
  isAiRecommend: boolean
}

export interface FactoryInquiryRecord {
  createTime: string
  orgShortName: string
  requirementNo: string
}

/** What a factory quotes, as a product of the store. */
export interface QuoteProduct {
  id: number
  storeName: string
  image?: string
  /** JSON text: addresses of its pictures. */
  sliderImage?: string
  supplierBrandId?: number
  supplierBrandName?: string
  unitName?: string
  /** The commission of whoever finds the goods, in percent. */
  brandAddPoint?: number
  cost?: number | string
  price?: number | string
  /** Only the first entry counts. */
  attrValue?: {
    /** Specification, and the same as JSON text of a record. */
    suk?: string
    attrValue?: string
    cost?: number | string
    price?: number | string
    wholesalePrice?: number | string
    suggestPrice?: number | string
    stock?: number
  }[]
  storeProductExtend?: {
    freightAmount?: number | string
    installAmount?: number | string
    remark?: string
    supplyDay?: number | string
    /** Addresses joined by commas. */
    attachmentUrl?: string
  }
}

export interface FindQuotation {
  id: number
  requirementNo: string
  supplierName: string
  supplierOrgId: number
  storeProductId: number
  storeProductName: string
  quantity?: number
  createTime: string
  validityTime?: string
  /** Whoever asked for the goods sees it. */
  isDelivered: boolean
  productDetail?: QuoteProduct
}

/** What the factory's price list has for a demand. */
export interface RecommendedQuote extends BrandMemberProduct {
  orgShortName?: string
  /** A time, or a number of days. */
  validityTime?: string
  createTime?: string
}

/** An order of goods that were found so. */
export interface AiFindOrder {
  orderId: string
  outTradeNo?: string
  createTime: string
  aiFind: boolean
  supplierName: string
  productList: {
    productName: string
    info: { image?: string; sliderImage?: string; sku?: string; price?: number; payNum?: number }
  }[]
  payPrice: number
  payTypeStr?: string
  realName?: string
  userPhone?: string
  userAddress?: string
  remark?: string
  statusStr: { value: string }
  /** Its follow-up records are filed under it. */
  infoId: number | string
}

export interface FollowUpRecord {
  id: number
  avatar?: string
  nickname?: string
  createTime: string
  content?: string
  /** Pictures and films: a JSON list, or addresses joined by commas. */
  images?: string
  videoUrl?: string
}
