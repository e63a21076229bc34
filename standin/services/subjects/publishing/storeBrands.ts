/*
 * Lets sellers look up, create and bind brands. The prefixes /store and /manager share one search,
 * which narrows by name and then by category. Checking, binding and creating use the same exact
 * lookup by name, which is also what keeps a second brand of one name from being added. The admin
 * routes work for the organisation of the caller: a new brand is stored under it, and both lists
 * filter by it.
 */
import * as v from 'valibot'
import type { StoreBrand } from '#contract/records/organisation'
import { refuse } from '../../http/answers'
import { by, get, post } from '../../http/routes'
import { filled, text } from '../../http/shapes'
import type { World } from '../../world'
import { mentions } from '../../words'
import type { Brand } from './records'

const view = ({ id, brandName, brandLogo }: Brand): StoreBrand => ({ id: String(id), name: brandName, logo: brandLogo })

/** Brands as sellers choose and create them for their goods. */
export default function storeBrands({ brands, materials }: World) {
  /** Where its goods stand counts as much as what it was bound to. */
  const inCategory = (category?: string) => {
    if (!category) return () => true
    // Collected once per request, so that the filter doesn't go through the materials again for
    // each brand. A brand bound to no category still matches if the category stands anywhere in
    // the path of one of its goods, whatever state those are in.
    const making = new Set(
      materials.where(({ categoryPath }) => categoryPath.includes(category)).map(({ brandId }) => brandId),
    )
    return ({ id, categoryIds }: Brand) => making.has(id) || categoryIds.includes(category)
  }
  const called = (name: string) => brands.find(({ brandName }) => brandName === name)
  // New brands get the same status 4 as the seeded ones, but no partners and no recommendation.
  const add = (brandName: string, brandLogo: string, categoryIds: string[], orgId?: number, ownerId?: number) => {
    if (called(brandName)) refuse('品牌名称已存在')
    brands.add({ brandName, brandLogo, orgId, ownerId, categoryIds, partnerIds: [], recommend: false, status: 4 })
  }
  const bound = v.looseObject({ categoryId: text, brandName: filled })
  const form = v.looseObject({ brandName: filled, brandLogo: filled, categorys: v.array(v.looseObject({ id: text })) })

  return [
    ...['/store', '/manager'].map((service) =>
      get(`${service}/goods/brand/getByPage`, (call) => {
        const { name = '', categoryId } = call.query
        const found = brands.where(({ brandName }) => mentions(name, brandName)).filter(inCategory(categoryId))
        // Who asks for no page wants to choose among all.
        return call.query.pageSize ? call.page(found, view) : { records: found.map(view), total: found.length }
      }),
    ),
    get('/store/goods/brand/check/:brandName', (call) => {
      const brand = called(call.text('brandName'))
      return brand ? view(brand) : null
    }),
    post('/store/goods/brand/bindCategroy', bound, ({ body: { categoryId, brandName } }) => {
      const brand = called(brandName) ?? refuse('品牌不存在')
      // The set makes binding repeatable: a brand that already has the category keeps a single
      // entry for it.
      brands.change(brand, { categoryIds: [...new Set([...brand.categoryIds, categoryId])] })
    }),
    ...by(
      'admin',
      post('/api/admin/supplier/brand/addBrand', form, ({ me, body }) =>
        add(
          body.brandName,
          body.brandLogo,
          body.categorys.map((category) => category.id),
          me.orgId,
          me.id,
        ),
      ),
      get('/api/admin/supplier/brand/list', (call) => call.page(brands.where(({ orgId }) => orgId === call.me.orgId))),
      get('/api/admin/supplier/brand/brandList', ({ me, query }) =>
        brands.where(({ orgId, status }) => orgId === me.orgId && (!query.status || status === Number(query.status))),
      ),
    ),
  ]
}
