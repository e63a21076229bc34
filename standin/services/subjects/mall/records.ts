import type { ManagedService } from '#contract/records/home'
import type { ProductAttribute } from '#contract/records/product'
import type { AddPoints, ProjectPrice, QuoteExtension } from '#contract/records/quote'
import type { Stored } from '../../store/collection'
import { collection, type Collections } from '../../store/declared'

/** A version of a product. The first one has the product's id. */
export interface ProductVersion {
  id: number
  suk: string
  image: string
  /** What the supplier asks. */
  cost: number
  wholesalePrice: number
  price: number
  otPrice: number
}

/** Something that can be bought in the wholesale mall (`buyType` 2) or in small shops (1). */
export interface Product extends Stored, AddPoints {
  storeName: string
  image: string
  unitName: string
  buyType: 1 | 2
  /** 0: taken off the shelf. */
  isShow: 0 | 1
  /** Ids from the top category down. */
  categoryIds: number[]
  brandId?: number
  /** Whose it is. */
  supplierId?: number
  /** Channels of the home page that show it. */
  tagIds: number[]
  /** The same thing in the libraries. */
  materialId?: number
  attributes: ProductAttribute[]
  /** Lists show the first one. */
  versions: [ProductVersion, ...ProductVersion[]]
  extension: QuoteExtension
  guideAddPoint: number
  /** HTML. */
  content: string
  updateTime: string
}

/** What a version costs within one project, once somebody has changed it there. */
interface StoredProjectPrice extends ProjectPrice {
  projectId: number
  skuId: number
}

/** What an organisation offers in the services market. */
export interface Service extends Stored, Omit<ManagedService, 'id' | 'orgName'> {
  orgId: number
  /** The home page shows it. */
  recommend: boolean
}

/** A party that may use the materials of a brand, or could until it was taken back. */
export interface Authorization extends Stored {
  brandId: number
  /** A user, or an organisation. */
  type: 1 | 3
  partyId: number
  status: boolean
  changeTime?: string
  orderId: string
  createTime: string
}

export const firstProductId = 50_001

export const collections = {
  products: collection<Product>(firstProductId),
  projectPrices: collection<StoredProjectPrice>(),
  services: collection<Service>(),
  brandAuthorizations: collection<Authorization>(),
}

declare module '../../world' {
  interface World extends Collections<typeof collections> {}
}
