/**
 * Materials of the libraries: what the companion client builds homes with, and the mall sells. Their ids are texts, as
 * those of all goods; sizes are in millimetres, prices in yuan, sizes of files in kilobytes.
 */

/** In which libraries goods are listed. All are in the base library of whoever uploaded them. */
export interface Libraries {
  originalLibrary: 0 | 1
  enterpriseLibrary: 0 | 1
  brandLibrary: 0 | 1
  publicLibrary: 0 | 1
  /** The library of a business district. */
  districtLibrary: 0 | 1
}

/** Waiting for the audit, passed or refused. Goods that were never sent there have none. */
export type AuditState = 'TOBEAUDITED' | 'PASS' | 'REFUSE'

/** On sale, taken down, or a draft. */
export type SaleState = 'UPPER' | 'DOWN' | 'DRAFT'

/** What goods are in the companion client: a model, a material, a group, or a whole scheme. */
export interface ModelInfo {
  id: number | string
  class: 'mod' | 'mat' | 'group' | 'project'
}

interface AnyGoods {
  goodsName: string
  thumbnail?: string
  price?: number
  length?: number
  width?: number
  height?: number
  /** JSON text of a `ModelInfo`. */
  dmInfo?: string
  brandId?: string
  brandName?: string
  mqClassificationId?: number
}

/** Goods of a library as its search finds them: one SKU each. */
export interface GoodsCard extends AnyGoods {
  /** The SKU. */
  id: string
  goodsId: string
  spuId?: string
  categoryId: string
  /** Ids from the top category down, joined by commas; and their names. */
  categoryPath?: string
  categoryNamePath?: string
  /** Address of the brand's logo. */
  brandUrl?: string
  marketEnable?: SaleState
  authFlag?: AuditState
  /** The signed-in user has collected it. */
  favor?: boolean
}

/** Goods that a buyer has collected. */
export interface CollectedGoods extends Omit<AnyGoods, 'thumbnail'> {
  skuId: string
  goodsId: string
  spuId?: string
  image?: string
  brandUrl?: string
  marketEnable: SaleState
  /** 4: taken down. */
  status: number
  dmClass?: ModelInfo['class']
  dmId?: ModelInfo['id']
}

/** Goods that somebody has looked at. The id is the record's own. */
export interface Footprint extends GoodsCard {
  skuId: string
}

/** Goods that look like a picture. */
export interface PictureMatch {
  picUrl?: string
  spuId: string
  goodsId?: string
  goodsName?: string
  dmInfo?: string
  mqClassificationId?: number
}

/** Goods that somebody has bought. */
export interface PurchasedGoods {
  skuId: string
  goodsId: string
  name: string
  title?: string
  url?: string
  marketEnable: SaleState
  status: number
  dmClass?: ModelInfo['class']
  dmId?: ModelInfo['id']
  brandId?: string
  brandName?: string
  /** Address of the brand's logo. */
  brandUrl?: string
  mqClassificationId?: number
}

/** A SKU with all that its page shows. */
export interface GoodsSku extends GoodsCard {
  /** HTML. */
  intro?: string
  /** Ids of products of the mall that belong to it, joined by commas. */
  saleId?: string
  /** The entry "images" holds its pictures. */
  specList?: { specName: string; specImage?: { url: string }[] }[]
  goodsGalleryList?: string[]
  goodsVideo?: string
  /** The largest picture. */
  big?: string
  createTime: string
  /** Who published it. */
  createBy?: string
  companyName?: string
}

export interface GoodsSkuReply {
  data: GoodsSku
  goodsSkuId: string
  categoryName?: string[]
  goodsBrands?: GoodsBrand[]
  fileSize?: number
  length?: number
  width?: number
  height?: number
  mqClassificationId?: number
  /** The user has bought it. */
  isBuyAsset: boolean
}

/** A brand that carries goods, and what it calls them. */
export interface GoodsBrand {
  id: number
  brandLogo?: string
  brandName: string
  productName?: string
}

/** A further brand under which goods are listed. */
export interface GoodsBrandRelation {
  id: number
  brandId: string
  brandName: string
  brandLogo?: string
  /** What the brand calls them. */
  productName?: string
}

/** Goods as their owner and the audit manage them. */
export interface ManagedGoods extends AnyGoods, Libraries {
  /** The goods. */
  id: string
  goodsSkuId: string
  small?: string
  fileSize?: number
  saleId?: string
  categoryPath?: string
  categoryPathName?: string
  authFlag: AuditState | null
  marketEnable: SaleState
  /** Why it was refused, with addresses of pictures joined by commas. */
  authMessage?: string
  authImages?: string
  /** Name of the uploader, and who they are. */
  createBy?: string
  lxuUid: number
  createTime: string
  updateTime: string
  reviewTime?: string
}

/** Goods with all that the form for them holds. */
export interface MaterialGoodsRecord extends Omit<ManagedGoods, 'categoryPathName' | 'small'> {
  categoryName?: string[]
  brandLogo?: string
  /** The brand's own classes of the goods. */
  brandTagList: { id: number; name: string }[]
  tagList: { id: number; name: string }[]
  /** Words that only the search knows, joined by commas. */
  customTag?: string
  districtId?: number
  goodsGalleryList?: string[]
  goodsVideo?: string
  sourceId?: string
  publicPrice?: number
  districtPrice?: number
  /** Addresses of files that prove who owns the rights, joined by commas. */
  versionUrl?: string
  /** HTML. */
  intro?: string
  exUrl?: string
  /** Changes reach the same goods in the other libraries. */
  isSyncUpdate: 0 | 1
  skuList: { id: string; sn: string; cost: number; price: number; quantity: number; original: string }[]
}

/** Goods on their way into a project, as the project's services take them. */
export interface SceneItem {
  /** The model in the companion client; goods without one are no use to a project. */
  dmId?: ModelInfo['id']
  dmClass?: ModelInfo['class']
  /** Goods that have a price carry it in front: "¥99|云朵沙发". */
  dmName: string
  /** Empty where they have no picture. */
  dmUrl: string
  /** 4: no longer offered. */
  status?: number
  goodsSkuId?: string
  goodsId?: string
  brandId?: string
  brandName?: string
  brandUrl?: string
  mqClassificationId?: number
}
