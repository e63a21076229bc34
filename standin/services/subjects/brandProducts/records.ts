/*
 * Declares how a factory's product is stored and adds its collection to the World type, so that
 * code holding a World can reach it typed.
 */
import type { BrandMemberProduct, BrandProductState } from '#contract/records/brandProduct'
import { collection, type Collections } from '../../store/declared'

/** What a factory offers, or is about to. */
export interface BrandProduct extends BrandMemberProduct {
  readonly id: number
  orgId: number
  status: BrandProductState
}

export const collections = { brandProducts: collection<BrandProduct>() }

declare module '../../world' {
  interface World extends Collections<typeof collections> {}
}
