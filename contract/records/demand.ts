import type { QuotedProduct, QuoteLogistics } from './quote'

/** What a project needs, who was asked for it, and where it shall go. */

/** An address of a user's address book. The ids are codes of regions. */
export interface DeliveryAddress {
  id: number
  province: string
  city: string
  district?: string
  provinceId: number
  cityId: number
  districtId?: number
  /** Street, building and room. */
  detail: string
  realName: string
  phone: string
}

/** Something that a project needs: an object of its scenes, or a product that a user has added. */
export interface ProjectMaterial extends Pick<QuoteLogistics, 'length' | 'width' | 'height' | 'materials'> {
  id: number
  projectId: number
  /** The room that it is for. */
  space?: string
  /** A value of the dictionaries PRODUCT_CATEGORY or LOCAL_CATEGORY; the latter is asked for nearby. */
  productCategory?: string
  imgUrl?: string
  productName?: string
  /** Specification. */
  attr?: string
  brand?: string
  /** What it should cost. */
  price?: number
  purchaseQuantity?: number
  /** How many the scenes show. */
  quantity?: number
  unit?: string
  productDemand?: string
  remark?: string
  /** The object of the scenes that it stands for. */
  vrUuid?: string
  /** True: the scenes don't show it any more. Null: they never did. */
  vrDeleteFlag?: boolean | null
  /** How many quotes there are for it. */
  productNumber?: number
  /** Its line in the demand that was asked for. */
  childDemandMaterialsRel?: number
  /** Its lines in all demands: its quotes belong to them. */
  childDemandMaterialsRelIds?: number[]
  /** Somebody is being asked for it, until `endTime` at the latest. */
  isEnquiryStatus?: boolean
  endTime?: string
  /** Goods of the mall that fit. */
  materialsProductAttrRes?: FittingGoods[]
}

export interface FittingGoods {
  skuId: number
  skuName: string
  storeProductId: number
  price?: number
}

/** What was released for a project in one step. */
export interface ParentDemand {
  id: number
  projectId: number
  /** 1 the mobile app, 2 this workbench, 3 an inquiry for a service. */
  demandSource: 1 | 2 | 3
  userAddress?: DeliveryAddress
  childDemandList?: ChildDemand[]
}

/** What one party is asked for. */
export interface ChildDemand {
  id: number
  childDemandCode: string
  /** 2: asked for nearby. */
  demandType: number
  /** 1 while quotes are taken, 2 afterwards. */
  enquiryStatus: 1 | 2
  createRealName?: string
  createLxuUid: number
  createPhone: string
  childDemandMaterialsRels?: { id: number; productChildDemandRelList?: SupplierQuote[] }[]
  /** Demands for services have the rest. */
  demandName?: string
  remark?: string
  /** 1 for businesses, 2 for consumers. */
  serviceType?: number
  deliveryAccountPhone?: string
  deliveryAccountRealName?: string
}

/** A child demand in a list. */
export interface ChildDemandEntry {
  parentDemandId: number
  childDemandId: number
  childDemandCode: string
  createTime: string
  enquiryNumber?: number
  endTime: string
  childRealName?: string
  childPhone: string
  orgName?: string
  materialsImgUrl?: string[]
  projectName: string
  /** Quotes received. */
  productNumber?: number
  childDemandMaterialsRelIdList?: number[]
}

/** What a supplier has quoted for a material of a demand. */
export interface SupplierQuote {
  id: number
  productId: number
  parentDemandId: number
  /** 1: not handed over yet. */
  deliveryStatus: number
  storeProductInfoResponse: QuotedProduct
}
