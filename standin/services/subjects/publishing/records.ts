import type { Libraries, ModelInfo } from '#contract/records/goods'
import type { Stored } from '../../store/collection'
import { collection, type Collections } from '../../store/declared'

/**
 * Goods of the libraries: a model, a material, a group or a scheme. The id is that of the SKU; what somebody bought or
 * collected names it.
 */
export interface Material extends Stored, Libraries {
  goodsId: number
  goodsName: string
  /** Ids from the top category down. */
  categoryPath: string[]
  /** The first is the cover. */
  pictures: string[]
  video?: string
  price: number
  length: number
  width: number
  height: number
  fileSize: number
  /** What it is to the companion client. */
  model: ModelInfo
  mqClassificationId?: number
  brandId?: number
  brandTagIds: number[]
  tagIds: number[]
  customTag: string
  /** SKUs of the mall that belong to it. */
  saleIds: number[]
  /** Who published it, and the organisation and business district whose libraries may list it. */
  ownerId: number
  orgId?: number
  districtId?: number
  status: MaterialState
  recommendMaterial: boolean
  /** Why the audit refused it. */
  authMessage?: string
  authImages?: string
  /** HTML. */
  intro: string
  /** Addresses of files that prove who owns the rights, joined by commas. */
  versionUrl?: string
  /** Carried along for other programs. */
  exUrl?: string
  createTime: string
  updateTime: string
  reviewTime?: string
  releaseTime: string
}

/** Drafts go to the audit; what passed is on sale until it is taken down. Deleted goods are there for their buyers only. */
export type MaterialState = 'draft' | 'waiting' | 'passed' | 'refused' | 'down' | 'deleted'

export interface Brand extends Stored {
  brandName: string
  brandLogo: string
  orgId?: number
  ownerId?: number
  /** Categories of the libraries that it was bound to. */
  categoryIds: string[]
  /** Organisations that may use its goods. */
  partnerIds: number[]
  recommend: boolean
  /** 4 = approved. */
  status: number
}

/** A class by which a brand arranges its goods, in two levels. Those with a larger `sort` stand first. */
export interface BrandLabel extends Stored {
  brandId: number
  name: string
  parentId?: number
  sort: number
  status: boolean
  /** Carried along for the pages. */
  multiChooseType?: number
  scence?: string
  picUrl?: string
  updateUser?: string
  updateTime?: string
}

/** A further brand under which goods are listed. */
interface BrandRelation extends Stored {
  goodsId: number
  brandId: number
  /** What the brand calls them. */
  productName: string
}

export const firstGoodsId = 30_001

/** Goods have one SKU here, so either number gives the other. */
export const goodsIdOf = (materialId: number) => materialId + 40_000
export const materialIdOf = (goodsId: number) => goodsId - 40_000

export const blankMaterial = {
  goodsId: 0,
  length: 0,
  width: 0,
  height: 0,
  fileSize: 0,
  model: { id: 0, class: 'mod' },
  recommendMaterial: false,
} satisfies Partial<Material>

export const collections = {
  materials: collection<Material>(firstGoodsId),
  brands: collection<Brand>(),
  brandRelations: collection<BrandRelation>(),
  brandLabels: collection<BrandLabel>(),
}

declare module '../../world' {
  interface World extends Collections<typeof collections> {}
}
