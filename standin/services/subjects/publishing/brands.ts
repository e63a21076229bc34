/*
 * Answers GET routes that list brands by search words, by featured state or by a user's
 * organisation, and that gather the classes of brands given by name. Both searches go through
 * `named`, and nothing here writes to the world.
 */
import type { BrandGoodsTag } from '#contract/records/category'
import { get } from '../../http/routes'
import type { World } from '../../world'
import { mentions } from '../../words'
import { brandTags } from './brandTags'

/** Brands as everybody finds them, and the classes by which they arrange their goods. */
export default function brandLists(world: World) {
  const { brands, users } = world
  const named = (words = '') => brands.where(({ id, brandName }) => mentions(words, brandName) || String(id) === words)
  return [
    get('/api/front/datahome/recommendBrandList', (call) => {
      // The list of showrooms words its search otherwise than that of featured brands.
      const { recommend, keyword, keywords = keyword, status } = call.query
      // Only the text 'true' narrows the list to featured brands; 'false' or nothing lists both
      // kinds.
      const rows = named(keywords).filter(
        (brand) => (recommend !== 'true' || brand.recommend) && (!status || brand.status === Number(status)),
      )
      return call.page(rows)
    }),
    get('/api/front/seller/newRelevaceSupplier', (call) => call.page(named(call.query.keywords))),
    get('/api/front/seller/getSupplierBrandByOrgId', (call) => {
      // Without the test for undefined, a user who has no organisation would get the brands that
      // have none either.
      const org = users.get(Number(call.query.uid))?.orgId
      return call.page(brands.where(({ orgId }) => org !== undefined && orgId === org))
    }),
    get('/api/front/system/tag/getTagByBrandName', ({ query }): BrandGoodsTag[] => {
      const names = (query.brandName ?? '').split('@')
      return brands.where(({ brandName }) => names.includes(brandName)).flatMap(({ id }) => brandTags(world, id))
    }),
  ]
}
