/*
 * Turns a page of collection rows into goods cards, giving the fields the names that cards use.
 */
import type { GoodsCard } from '#contract/records/goods'
import { toPage } from '@/core/lists/page'
import { goodsCollectionList } from '@/services/buyerMallApi'

type CollectedCard = GoodsCard & { status: number }

/** A page of the goods that the user has collected, as cards. */
export async function loadCollected(query: object) {
  const { rows } = toPage(await goodsCollectionList(query))
  const cards = rows.map(({ skuId, image, dmClass, dmId, ...goods }): CollectedCard => {
    // A falsy dmClass passes through as it is, so goods without one get no JSON text.
    const dmInfo = dmClass && JSON.stringify({ class: dmClass, id: dmId })
    return { ...goods, id: skuId, thumbnail: image, categoryId: '', dmInfo, favor: true }
  })
  return { data: cards }
}
