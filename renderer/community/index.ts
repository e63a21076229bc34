import { defineAsyncComponent } from 'vue'
import type { FeedItem, Note, NoteOrProduct } from '#contract/records/note'
import type { Brand } from '#contract/records/organisation'
import { notBuiltYet } from '@/components/states/notBuiltYet'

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
export const BrandGrid = notBuiltYet<{ reload?: boolean; onBrand?: (brand: Brand) => unknown }>('品牌')

/** A brand's introduction and goods. `sideBar` tells whether the current project has a place beside them. */
export const BrandDetail = notBuiltYet<{
  brand: Brand
  from: string
  /** Within the public library. */
  inLibrary?: boolean
  onBack?: () => unknown
  onSideBar?: (shown: boolean) => unknown
}>('品牌详情')

/** How a brand introduces itself, with the files that it offers. */
export const BrandIntroduction = notBuiltYet<{ note: Note }>('品牌介绍')

/** The show flats that the user designs, in a business district or a shop. */
export const DesignerShowFlats = notBuiltYet<{ shop?: boolean }>('我设计的楼盘数字板房')
