import type { BrandInquiry } from '#contract/records/quote'
import { toPage } from '@/core/lists/page'
import { payload } from '@/core/request'
import { addBrandInquiry, findBrandInquiryBySupplierId } from '@/services/localDemandApi'

const brandType = 2

/** The brand that a supplier would quote under, if it has one. */
export const usualBrand = async (supplierId?: number): Promise<BrandInquiry | undefined> =>
  toPage(await findBrandInquiryBySupplierId({ supplierId, status: 4, brandType })).rows[0]

/** The supplier's brand of that name, made when there is none yet. */
export async function brandNamed(brandName: string, supplierId?: number) {
  const { rows } = toPage(await findBrandInquiryBySupplierId({ supplierId, keywords: brandName, brandType }))
  const known = rows.find((brand) => brand.brandName === brandName)
  return known ?? payload(addBrandInquiry({ brandType, brandName, supplierId }))
}
