import { defineAsyncComponent } from 'vue'
import type { FeedItem, Note, NoteOrProduct } from '#contract/records/note'

/** Products, goods and notes side by side; `collects` lets users collect them there. */
export const NoteFeed = defineAsyncComponent(() => import('./feed/NoteFeed.vue'))

/** An entry of a service's mixed list as the feed shows it. */
export function toFeed({ product, node, star }: NoteOrProduct): FeedItem | undefined {
  if (product) return { ...product, goodsName: product.storeName, typeId: 1, typeName: '好物' }
  return node && { ...toFeedNote(node), isCollected: star }
}

export const toFeedNote = (note: Note): FeedItem => ({ ...note, typeId: 3, typeName: '笔记' })

/** Notes and products may have the same id. */
export const feedKey = ({ typeId, id }: FeedItem) => `${typeId} ${id}`

/** The brands of the library, asked for again at every visit with `reload`. */
export const BrandGrid = defineAsyncComponent(() => import('./brands/BrandGrid.vue'))

/** A brand's introduction and goods. */
export const BrandDetail = defineAsyncComponent(() => import('./brands/BrandDetail.vue'))

/** How a brand introduces itself, with the files that it offers. */
export const BrandIntroduction = defineAsyncComponent(() => import('./brands/BrandIntroduction.vue'))

/** Estates and the show flats that the user designs for them, in a business district or a `shop`. */
export const Building = defineAsyncComponent(() => import('./circle/Building.vue'))
