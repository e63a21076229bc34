/*
 * Reads the goods behind a product version's model and hands them, as a library item, to the
 * current project.
 */
import type { ProductSku } from '#contract/records/product'
import { orTell } from '@/core/forms/act'
import { payload } from '@/core/request'
import { addToCurrentProject } from '@/session/currentProject'
import { toLibraryItem } from '@/session/draggedGoods'
import { readGoods } from '../material/useMaterial'

/** Puts the model of a product's version into the current project. */
export async function takeModel({ skuId, goodsId }: NonNullable<ProductSku['goodsModelVO']>) {
  async function read() {
    const found = await orTell(payload(readGoods({ skuId, goodsId })))
    if (!found) return undefined
    const goods = found.data
    // The first gallery picture goes before the thumbnail, and the caller's `goodsId` replaces one
    // that the answer may carry.
    return toLibraryItem({ ...goods, goodsId, thumbnail: goods.goodsGalleryList?.[0] ?? goods.thumbnail })
  }
  await addToCurrentProject(read, { noProject: '请先选择项目', refusal: 'warning' })
}
