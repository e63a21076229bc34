import { toPage } from '@/core/lists/page'
import { esGoodsSearch } from '@/services/buyerMallApi'
import { openInner } from '@/session/pages/innerPages'
import { markOpening } from '@/session/pages/markWish'

/** Opens the details of a material that was sold: orders and incomes know only which goods it is a version of. */
export async function openMaterial(goodsId = '') {
  const mayOpen = markOpening()
  const asked = { pageNumber: 1, pageSize: 60, sort: 'releaseTime', order: 'desc', keyword: goodsId }
  // Without a word, any goods would be found. The page tells that there are none; a failed search has been told.
  const found = goodsId ? await esGoodsSearch(asked).then(toPage, () => undefined) : { rows: [] }
  if (!found || !mayOpen()) return
  const { id: skuId = '', goodsId: known = '', categoryId } = found.rows[0] ?? {}
  await openInner('goodsDetail', { skuId, goodsId: known, categoryId })
}
