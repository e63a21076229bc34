import type { Stored } from '../../store/collection'
import { collection, type Collections } from '../../store/declared'

/** Something that can be bought in the wholesale mall (`buyType` 2) or in small shops (1). */
export interface Product extends Stored {
  storeName: string
  image: string
  price: number
  otPrice: number
  buyType: 1 | 2
  brandId?: number
  tagIds: number[]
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

export const collections = { products: collection<Product>(50_001), services: collection<ServiceOffer>() }

declare module '../../world' {
  interface World extends Collections<typeof collections> {}
}
