import type { MallSkuEntry, Product as Listed } from '#contract/records/product'
import type { World } from '../../world'
import type { Product } from './records'

/** A product as lists show it. */
export function productView({ brands, orgs }: World, product: Product): Listed & { goodsName: string } {
  const { id, storeName, image, price, otPrice, buyType } = product
  const brand = brands.get(product.brandId ?? 0)
  const supplierName = orgs.get(brand?.orgId ?? 0)?.name
  return {
    id,
    storeName,
    goodsName: storeName,
    image,
    price,
    otPrice,
    buyType,
    supplierName,
    supplierBrandName: brand?.brandName,
  }
}

/** Its only SKU, which has its id. */
export function skuEntry(world: World, product: Product): MallSkuEntry {
  const { supplierName, supplierBrandName, ...listed } = productView(world, product)
  return {
    ...listed,
    productId: product.id,
    suk: '默认规格',
    orgName: supplierName,
    brandName: supplierBrandName,
    suggestPrice: product.price,
  }
}
