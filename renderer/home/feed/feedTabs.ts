/*
 * Loads the home feed page by page for the chosen tab and button. `loadFeed` picks the service by
 * tab: discover and follow each have their own, while the other two tabs share the goods search.
 * Every answer passes through `toPage`, and its rows are then turned into feed items, so the view
 * deals with one shape. Only the rows are given back, without a total.
 */
import type { FeedItem } from '#contract/records/note'
import type { GoodsCard } from '#contract/records/goods'
import { toFeed, toFeedNote } from '@/community'
import { type PageAnswer, toPage } from '@/core/lists/page'
import type { PageWish } from '@/core/lists/question'
import { platform } from '@/core/platform'
import { listOf } from '@/core/values/lists'
import { esGoodsSearch, mySubscribeNodeList, nodeAndProductList } from '@/services/dataHomeApi'

export type FeedTab = 'discover' | 'follow' | 'material' | 'scheme'

export const tabs: { id: FeedTab; name: string }[] = [
  { id: 'discover', name: '发现' },
  { id: 'follow', name: '关注' },
  { id: 'material', name: '推荐素材' },
  { id: 'scheme', name: '推荐方案' },
]

/** One of the buttons below the tabs; the empty id stands for everything. */
export interface Choice {
  id: string
  name: string
}

/** The top categories that each tab offers, of those that there are. */
export const offered: Partial<Record<FeedTab, string[]>> = {
  material: ['单品', '材质', '组合', '外景'],
  scheme: ['全部', '百变筑映', '数字展厅'],
}

export interface Question {
  tab: FeedTab
  choice: Choice
}

/**
 * Goods on the material tab get type 4, except under 外景; those and all schemes get type 2. The
 * fields after the spread replace what the goods bring along.
 */
const goodsItem = (goods: GoodsCard, { tab, choice }: Question): FeedItem => ({
  ...goods,
  typeId: tab === 'material' && choice.name !== '外景' ? 4 : 2,
  typeName: listOf(goods.categoryNamePath)[0],
  isCollected: false,
})

/** A page of what the chosen tab and button show. */
export async function loadFeed({ page, limit, ...question }: Question & PageWish): Promise<PageAnswer<FeedItem>> {
  const { tab, choice } = question
  if (tab === 'discover') {
    const { rows } = toPage(await nodeAndProductList({ tagIds: choice.id, page, limit }))
    // Entries that `toFeed` makes nothing of are dropped, so a page can hold fewer items than
    // `limit`.
    return { data: rows.flatMap((entry) => toFeed(entry) ?? []) }
  }
  if (tab === 'follow') {
    const { rows } = toPage(await mySubscribeNodeList({ page, limit }))
    return { data: rows.map(toFeedNote) }
  }
  // Either one category is sent or several: without a chosen id, `categoryIds` carries the
  // platform's showcase categories, joined by commas.
  const { rows } = toPage(
    await esGoodsSearch({
      recommendMaterial: true,
      pageSize: limit,
      pageNumber: page,
      categoryId: choice.id,
      categoryIds: choice.id ? '' : platform().showcaseCategories.join(),
      publicLibrary: 1,
    }),
  )
  return { data: rows.map((goods) => goodsItem(goods, question)) }
}
