import type { GoodsCard, PurchasedGoods } from '#contract/records/goods'

/** Goods that somebody has bought, as cards. What is owned costs nothing more. */
export type BoughtCard = GoodsCard & Pick<PurchasedGoods, 'status' | 'dmClass' | 'dmId'>

export const boughtCard = ({ skuId, name, url, ...goods }: PurchasedGoods): BoughtCard => ({
  ...goods,
  id: skuId,
  goodsName: name,
  thumbnail: url,
  price: 0,
  categoryId: '',
})
