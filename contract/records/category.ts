/** How goods are found: by categories, and by the tags that belong to them. */

/** A category of the libraries' goods. Its id is a text: as a number it would be too large. */
export interface GoodsCategoryNode {
  id: string
  name: string
  children?: GoodsCategoryNode[]
  /** Recommended prices joined by commas, or a single one; top categories have them. */
  price?: number | string
}

/** A category of the mall's products. */
export interface ProductCategory {
  id: number
  name: string
  child?: ProductCategory[]
}

export interface Tag {
  id: number
  name: string
}

/** Tags that answer one question about goods. Groups with a larger `sort` stand first. */
export interface CategoryTagGroup extends Tag {
  sort?: number
  /** 1: several may be chosen, 0: one. */
  multiChooseType: 0 | 1
  subTagList?: Tag[]
}

/** All groups, and those of the categories that were asked for. */
export interface CategoryTags {
  allTag: { list: CategoryTagGroup[] }
  currentTag: { id: number; sort: number }[]
}

/** A class by which a brand arranges its goods. Top ones have no parent. */
export interface BrandGoodsTag extends Tag {
  parentId?: number
  /** Whether it is in use. */
  status: boolean
}

/**
 * The same class as its brand's administrator keeps it. One of the first level belongs to a brand and holds those of the
 * second in `subTagList`.
 */
export interface SystemTag extends Tag {
  supplierBrandId?: number
  supplierBrandName?: string
  parentId?: number
  parentTagName?: string
  subTagList?: SystemTag[]
  /** Those with a larger one stand first. */
  sort: number
  /** Whether it is in use: true, 1 or "1". */
  status: boolean | number | string
  /** Carried along for other programs. */
  multiChooseType?: number
  scence?: string
  picUrl?: string
  updateUser?: string
  updateTime?: string
}
