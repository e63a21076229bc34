import type { Stored } from '../../store/collection'
import { collection, type Collections } from '../../store/declared'

/** A product in the cart of a project. `quoteType` tells how it came there: 5 and 6 from the wholesale mall. */
export interface CartEntry extends Stored {
  projectId: number
  productId: number
  skuId: number
  quoteType: number
  quantity: number
  deleteFlag: boolean
}

export const collections = { cart: collection<CartEntry>() }

declare module '../../world' {
  interface World extends Collections<typeof collections> {}
}
