/*
 * Gathers what recommendations share: the search settings, the picture size and the way to a
 * product's details.
 */
import type { GoodsCard } from '#contract/records/goods'
import { sized } from '@/core/pictures'
import { platform } from '@/core/platform'
import { listOf } from '@/core/values/lists'
import { openInner } from '@/session/pages/innerPages'

/** What the platform recommends of its public library. */
export const recommended = { recommendMaterial: true, pageNumber: 1, publicLibrary: 1 }
/**
 * A function, so the platform is asked at each call and not when the module loads.
 */
export const showcases = () => platform().showcaseCategories.join()

export const largePicture = ({ thumbnail }: GoodsCard) => sized(thumbnail, { width: 376, height: 212 })

/**
 * The last entry of the category path is passed on.
 */
export const openGoods = ({ id, goodsId, categoryPath }: GoodsCard) =>
  openInner('goodsDetail', { skuId: id, goodsId, categoryId: listOf(categoryPath).at(-1) })
