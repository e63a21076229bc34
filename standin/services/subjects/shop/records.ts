import type { RelationType } from '#contract/records/shop'
import type { Stored } from '../../store/collection'
import { collection, type Collections } from '../../store/declared'

/** Somebody whom a shop presents on its home page. */
export interface Relation extends Stored {
  orgId: number
  userId: number
  type: RelationType
}

export const collections = { relations: collection<Relation>() }

declare module '../../world' {
  interface World extends Collections<typeof collections> {}
}
