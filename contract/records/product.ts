/** What the mall sells: finished goods in its shops (`buyType` 1), and wholesale goods on inquiry (2). */

export interface Product {
  id: number
  storeName: string
  image: string
  price: number
  otPrice?: number
  buyType: 1 | 2
  supplierName?: string
  supplierBrandName?: string
}

/** A variant of a product, as goods are linked with it. */
export interface MallSkuEntry {
  id: number
  productId: number
  image: string
  storeName: string
  /** Specification. */
  suk: string
  orgName?: string
  brandName?: string
  suggestPrice?: number
  /** The tag price. */
  otPrice?: number
}

/** A variant of a product, as its page sells it. */
export interface ProductSku {
  id: number
  productId: number
  suk: string
  image: string
  price: number
  otPrice: number
  wholesalePrice?: number
  discount?: string
  wholesaleDiscount?: string
  grossMarginShow?: string
  /** The same thing in the libraries. */
  goodsModelVO?: { skuId: string; goodsId: string; dmInfo: string }
}

export interface ProductDetail {
  productInfo: {
    id: number
    storeName: string
    sales: number
    /** JSON text: addresses of pictures and videos. */
    sliderImage: string
    /** HTML. */
    content: string
    liliGoodsId?: string
  }
  /** By the text of their specification. */
  productValue: Record<string, ProductSku>
  productAttr: { attrName: string; attrValues: string }[]
  userCollect: boolean
}
