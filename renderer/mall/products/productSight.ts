import type { ProductDetail, ProductSku } from '#contract/records/product'
import { sameId } from '@/core/values/ids'

/** Pictures and films of a product. Shops write them, and some write nonsense. */
export function galleryOf({ sliderImage }: ProductDetail['productInfo']) {
  try {
    const addresses: unknown = JSON.parse(sliderImage || '[]')
    return Array.isArray(addresses)
      ? addresses.filter((one): one is string => typeof one === 'string' && one !== '')
      : []
  } catch {
    return []
  }
}

/** The version that was asked for; without one, or when it is gone, the first. */
export const versionAskedFor = (versions: ProductSku[], skuId?: number | string) =>
  versions.find(({ id }) => sameId(id, skuId)) ?? versions[0]
