/*
 * Turns stored products into what lists show: one entry for a product, or one for a version. Both
 * take their prices through `pricesOf`, and the entry for a version starts from the product's own.
 * Names of supplier and brand are looked up in the world at each call, so nothing here is stored.
 */
import type { MallSkuEntry, Product as Listed } from '#contract/records/product'
import type { World } from '../../world'
import { pricesOf } from './prices'
import type { Product, ProductVersion } from './records'

/** A product as lists show it. */
export function productView({ brands, orgs, materials }: World, product: Product): Listed & { goodsName: string } {
  const { id, storeName, image, buyType, versions, brandId, supplierId, materialId } = product
  return {
    id,
    storeName,
    goodsName: storeName,
    image,
    ...pricesOf(versions[0]),
    buyType,
    supplierName: orgs.get(supplierId ?? 0)?.name,
    supplierBrandName: brands.get(brandId ?? 0)?.brandName,
    liliGoodsId: materials.get(materialId ?? 0)?.goodsId.toString(),
  }
}

export function skuEntry(
  world: World,
  product: Product,
  { id, suk, image, price, otPrice }: ProductVersion,
): MallSkuEntry {
  // The two names are taken out because this entry carries them as `orgName` and `brandName`. The
  // version's id, image and `otPrice` must follow the spread, or the product's would stay.
  const { supplierName, supplierBrandName, ...listed } = productView(world, product)
  return {
    ...listed,
    id,
    image,
    otPrice,
    productId: product.id,
    suk,
    orgName: supplierName,
    brandName: supplierBrandName,
    suggestPrice: price,
  }
}
