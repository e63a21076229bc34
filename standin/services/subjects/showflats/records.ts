/*
 * Declares the collections of show flats and their reviews and merges them into the `World` type,
 * which is how other code can reach them with their types.
 */
import type { ShowFlatProject, ShowFlatReview } from '#contract/records/project'
import { collection, type Collections } from '../../store/declared'
import type { Derived, Owned } from '../projects/owned'
import { lastProjectId } from '../projects/records'

export interface ShowFlatRecord extends Omit<ShowFlatProject, Derived>, Owned {}

/**
 * Names and code of the flat aren't stored here; they are added when reviews are listed.
 */
type Review = Pick<ShowFlatReview, 'id' | 'modeRoomId' | 'status' | 'createTime' | 'auditTime' | 'remark'>

/** The states of a show flat. */
export const flatStates = { draft: 0, designing: 1, underReview: 2, published: 3, rejected: 4 } as const

export const collections = {
  showFlats: collection<ShowFlatRecord>(lastProjectId + 1),
  reviews: collection<Review>(),
}

declare module '../../world' {
  interface World extends Collections<typeof collections> {}
}
