import type { ProductSku } from '#contract/records/product'
import { sameId } from '@/core/values/ids'

/** The version that was asked for; without one, or when it is gone, the first. */
export const versionAskedFor = (versions: ProductSku[], skuId?: number | string) =>
  versions.find(({ id }) => sameId(id, skuId)) ?? versions[0]
