import type { ProductSku } from '#contract/records/product'
import { addToCurrentProject } from '@/session/currentProject'
import { toSceneItem } from '@/session/draggedGoods'
import { readGoods } from '../material/useMaterial'

/** Puts the model of a product's version into the current project. What the libraries refuse has been told by then. */
export async function takeModel({ skuId, goodsId }: NonNullable<ProductSku['goodsModelVO']>) {
  const goods = (await readGoods({ skuId, goodsId }).catch(() => undefined))?.result?.data
  if (!goods) return
  const { brandId, brandName, brandUrl, goodsGalleryList } = goods
  const item = {
    ...toSceneItem(goods),
    goodsId,
    brandId,
    brandName,
    brandUrl,
    dmUrl: goodsGalleryList[0] ?? goods.thumbnail,
  }
  await addToCurrentProject(item, { noProject: '请先选择项目', refusal: 'warning' })
}
