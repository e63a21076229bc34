/** Goods of a library as its search finds them: one SKU each. Sizes are in millimetres. */
export interface GoodsCard {
  /** The SKU. */
  id: string
  goodsId: string
  spuId?: string
  categoryId: string
  categoryPath?: string
  goodsName: string
  thumbnail: string
  price: number
  length?: number
  width?: number
  height?: number
  /** JSON text: `id` and `class` of the model in the companion client. */
  dmInfo?: string
  brandId?: string
  brandName?: string
  brandUrl?: string
  mqClassificationId?: number
  /** The signed-in user has collected it. */
  favor?: boolean
}
