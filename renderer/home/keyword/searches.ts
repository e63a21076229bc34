/*
 * Searches materials, notes and products by keyword. Materials are answered as the service gives
 * them, while notes and products are turned into feed items for a shared list.
 */
import type { FeedItem, Note } from '#contract/records/note'
import { toFeed, toFeedNote } from '@/community'
import { toPage } from '@/core/lists/page'
import type { PageWish } from '@/core/lists/question'
import { esGoodsSearch, frontProducts, listAnonymous } from '@/services/buyerMallApi'

interface Asked {
  keyword: string
}

/** What materials are searched with; their details lead on with it. */
export const materialQuery = ({ keyword, categoryId }: Asked & { categoryId: string }) => ({
  pageSize: 60,
  sort: keyword ? '' : 'releaseTime',
  order: 'desc',
  activeCate: 0,
  categoryId,
  neSourceBrandId: true,
  publicLibrary: 1,
  ...(keyword && { keyword }),
})

/**
 * The page size is the 60 of `materialQuery`, whatever `limit` comes along.
 */
export const searchMaterials = ({ page, ...asked }: Asked & { categoryId: string } & PageWish) =>
  esGoodsSearch({ ...materialQuery(asked), pageNumber: page })

/**
 * Whether a note is collected is taken from its `star`, over anything `toFeedNote` sets.
 */
const collectable = (note: Note): FeedItem => ({ ...toFeedNote(note), isCollected: note.star })

/** Notes (1) or products (2). */
export async function searchFeed({ type, keyword: keywords, page, limit }: Asked & { type: number } & PageWish) {
  // Both services expect the word under `keywords`.
  const asked = { limit, page, keywords }
  if (type === 1) return { data: toPage(await listAnonymous(asked)).rows.map(collectable) }
  // Any type other than 1 ends up here.
  const { rows } = toPage(await frontProducts(asked))
  return { data: rows.flatMap((product) => toFeed({ product }) ?? []) }
}
