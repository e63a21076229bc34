/*
 * Lists and extends the brand names that a supplier can put on a quote, drawn from the library's
 * brands and from a table kept for quotes alone. Both routes answer with an id and a name, and
 * brandNameOf turns such an id back into a name.
 */
import * as v from 'valibot'
import type { BrandInquiry } from '#contract/records/quote'
import { refuse } from '../../../http/answers'
import { post } from '../../../http/routes'
import { filled, id, none, text } from '../../../http/shapes'
import type { World } from '../../../world'
import { mentions } from '../../../words'
import { supplierUserOf } from '../../account/companies'

/** Brands that a supplier may quote under: those of its organisation in the libraries, and those named for quotes only. */
export function brandsOf({ users, brands, quoteBrands }: World, supplierId: number): BrandInquiry[] {
  const orgId = users.get(supplierId)?.orgId
  // A supplier without an organisation has no library brands, and brands in another status than 4
  // are left out.
  const own = orgId ? brands.where((brand) => brand.orgId === orgId && brand.status === 4) : []
  return [...quoteBrands.where((brand) => brand.supplierId === supplierId), ...own].map(({ id, brandName }) => ({
    id,
    brandName,
  }))
}

/**
 * An id found in both tables takes its name from quoteBrands.
 */
export const brandNameOf = ({ brands, quoteBrands }: World, brandId = 0) =>
  (quoteBrands.get(brandId) ?? brands.get(brandId))?.brandName

export default function quoteBrands(world: World) {
  return [
    post(
      '/api/front/supplier/brand/findBrandInquiryBySupplierId',
      v.looseObject({ supplierId: id, keywords: none(text) }),
      ({ body: { supplierId, keywords } }) =>
        brandsOf(world, supplierId).filter(({ brandName }) => mentions(keywords, brandName)),
    ),
    post(
      '/api/front/supplier/brand/addBrandInquiry',
      v.looseObject({ supplierId: id, brandName: v.pipe(filled, v.maxLength(30)) }),
      ({ me, body: { supplierId, brandName } }): BrandInquiry => {
        if (supplierUserOf(world, me.orgId)?.id !== supplierId) refuse('您没有该供应商的操作权限', 403)
        // Adding a name twice returns the first id, since add runs only when the supplier has no
        // equal name yet.
        const { id } =
          world.quoteBrands.find((brand) => brand.supplierId === supplierId && brand.brandName === brandName) ??
          world.quoteBrands.add({ supplierId, brandName })
        return { id, brandName }
      },
    ),
  ]
}
