import type { World } from '../../world'
import type { Product } from './records'

export const productView = ({ brands }: World, product: Product) => ({
  ...product,
  goodsName: product.storeName,
  brandName: brands.get(product.brandId ?? 0)?.brandName,
})
