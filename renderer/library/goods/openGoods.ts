import type { GoodsCard } from '#contract/records/goods'
import { toPage } from '@/core/lists/page'
import { toast } from '@/core/prompts'
import { esGoodsSearch } from '@/services/buyerMallApi'
import { useCurrentProject } from '@/session/currentProject'
import { type InnerPages, openInner } from '@/session/pages/innerPages'
import { markOpening } from '@/session/pages/markWish'
import { router } from '@/session/pages/router'

/** The library that a search looked in, told by the fields it was sent with, whatever they hold. */
function libraryOf(query: object) {
  const named = ['publicLibrary', 'districtLibrary', 'enterpriseLibrary'].find((library) => library in query)
  return named ?? ('brandLibrary' in query && 'brandNames' in query ? 'brandLibrary' : '')
}

/** Some lists know only the SPU of what they show. */
async function lookUp(keyword?: string) {
  const newest = { pageNumber: 1, pageSize: 60, sort: 'releaseTime', order: 'desc' }
  return toPage(await esGoodsSearch({ ...newest, keyword })).rows[0]
}

/** Opens the details of goods. What else the page is told depends on the list that they stand in. */
export async function openGoods(goods: GoodsCard, more: Partial<InnerPages['goodsDetail']> = {}) {
  const mayOpen = markOpening()
  const known = goods.goodsId ? goods : await lookUp(goods.spuId).catch(() => goods)
  // The search failed, and that was told.
  if ((known && !known.goodsId) || !mayOpen()) return
  if (!known?.id) {
    toast('error', '商品已下架，无法查看详情')
    return
  }
  const { id: skuId, goodsId, categoryId } = known
  await openInner('goodsDetail', { skuId, goodsId, categoryId, price: goods.price, ...more })
}

/**
 * Opens the details of goods that a library's search has found. They may lead back to here, and to the brand whose goods
 * were searched.
 */
export const openFound = (goods: GoodsCard, query: object, showBack: boolean) =>
  openGoods(goods, {
    from: showBack ? router.currentRoute.value.fullPath : undefined,
    showBack,
    es_libraryType: libraryOf(query),
    esQuery: { ...query },
    projectId: useCurrentProject().dpro_id,
  })
