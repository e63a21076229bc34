/*
 * Serves the manager pages that tie goods to further brands: a brand search by name, a paged list
 * of the ties of one goods number, and routes that add, rename and remove a tie. A tie holds the
 * brand's id and a product name, while the brand's own name and logo are looked up each time the
 * list is read. The routes that write check the caller's role against `auditors` before they touch
 * the collection.
 */
import * as v from 'valibot'
import type { GoodsBrandRelation } from '#contract/records/goods'
import { only } from '../../http/allowed'
import { found } from '../../http/answers'
import { post } from '../../http/routes'
import { filled, id, maybe, text } from '../../http/shapes'
import type { World } from '../../world'
import { mentions } from '../../words'
import { auditors } from './goodsViews'

/** Further brands under which goods are listed. */
export default function relatedBrands({ brands, brandRelations }: World) {
  return [
    post('/manager/goods/goods/brand/search', v.looseObject({ brandName: maybe(text) }), ({ body }) =>
      brands
        .where(({ brandName }) => mentions(body.brandName, brandName))
        .map(({ id, brandName, brandLogo }) => ({ brandId: String(id), brandName, brandLogo })),
    ),
    post('/manager/goods/goods/brand/relation/list', v.looseObject({ goodsId: id }), (call) =>
      call.page(
        brandRelations.where(({ goodsId }) => goodsId === call.body.goodsId),
        ({ id, brandId, productName }): GoodsBrandRelation => {
          // A brandId that no longer finds a brand leaves name and logo as empty strings, so the
          // row still shows.
          const { brandName = '', brandLogo = '' } = brands.get(brandId) ?? {}
          return { id, brandId: String(brandId), brandName, brandLogo, productName }
        },
      ),
    ),
    post(
      '/manager/goods/goods/brand/relation',
      v.looseObject({ goodsId: id, brandId: id, productName: filled }),
      ({ me, body }) => {
        only(me, ...auditors)
        const { goodsId, brandId, productName } = body
        // The brand is looked up before the row is added, so a brandId that finds none adds
        // nothing.
        brandRelations.add({ goodsId, brandId: found(brands.get(brandId), '品牌').id, productName })
      },
    ),
    post('/manager/goods/goods/brand/relation/update', v.looseObject({ id, productName: filled }), ({ me, body }) => {
      only(me, ...auditors)
      brandRelations.change(found(brandRelations.get(body.id), '关联品牌'), { productName: body.productName })
    }),
    post('/manager/goods/goods/brand/relation/delete', v.looseObject({ id }), ({ me, body }) => {
      only(me, ...auditors)
      brandRelations.remove(found(brandRelations.get(body.id), '关联品牌'))
    }),
  ]
}
