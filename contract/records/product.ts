/** What the mall sells: finished goods in its shops (`buyType` 1), and wholesale goods on inquiry (2). */

/** What one version of a product costs, told in the ways that its cards and pages show. Prices are in yuan. */
export interface ProductPrices {
  /** Retail. */
  price?: number
  /** The tag price. */
  otPrice?: number
  wholesalePrice?: number
  /** Retail and wholesale price in tenths of the tag price. */
  discount?: number
  wholesaleDiscount?: number
  /** What is left of the retail price after the wholesale price: "12.00%". */
  grossMarginShow?: string
}

/** A product in a list, with the prices of its first version. */
export interface Product extends ProductPrices {
  id: number
  storeName: string
  image?: string
  buyType: 1 | 2
  supplierName?: string
  supplierBrandName?: string
  /** The same thing in the libraries. */
  liliGoodsId?: string
}

/** A variant of a product, as goods are linked with it. */
export interface MallSkuEntry {
  id: number
  productId: number
  image?: string
  storeName: string
  /** Specification. */
  suk?: string
  orgName?: string
  brandName?: string
  suggestPrice?: number
  /** The tag price. */
  otPrice?: number
}

/** A variant of a product, as its page sells it. */
export interface ProductSku extends ProductPrices {
  id: number
  productId: number
  suk?: string
  image?: string
  /** The same thing in the libraries. */
  goodsModelVO?: { skuId: string; goodsId: string; dmInfo: string }
}

/** What the versions of a product differ in; the values are joined by commas. */
export interface ProductAttribute {
  attrName: string
  attrValues?: string
}

export interface ProductDetail {
  productInfo: {
    id: number
    storeName: string
    sales?: number
    /** JSON text: addresses of pictures and videos. */
    sliderImage?: string
    /** HTML. */
    content?: string
    liliGoodsId?: string
  }
  /** By the text of their specification. */
  productValue: Record<string, ProductSku>
  productAttr?: ProductAttribute[]
  userCollect: boolean
}
