import type { Stored } from '../../store/collection'
import { collection, type Collections } from '../../store/declared'

/** Something that can be bought in the wholesale mall (`buyType` 2) or in small shops (1). */
export interface Product extends Stored {
  storeName: string
  image: string
  price: number
  otPrice: number
  buyType: 1 | 2
  /** Ids from the top category down. */
  categoryIds: number[]
  brandId?: number
  /** Channels of the home page that show it. */
  tagIds: number[]
  /** The same thing in the libraries. */
  materialId?: number
}

export interface ServiceOffer extends Stored {
  title: string
  synopsis: string
  imageInput: string
  /** HTML. */
  content: string
  /** Value of the dictionary of service types. */
  cid: string
  orgId: number
  /** 4 published, with `hide` 1; 6 taken off the shelf, with 2. */
  status: number
  hide: number
  recommend: boolean
  updateTime: string
}

export const firstProductId = 50_001

export const collections = { products: collection<Product>(firstProductId), services: collection<ServiceOffer>() }

declare module '../../world' {
  interface World extends Collections<typeof collections> {}
}
