import * as v from 'valibot'
import type { QuotedProduct } from '#contract/records/quote'
import { found } from '../../http/answers'
import { post } from '../../http/routes'
import { id, none, number, text } from '../../http/shapes'
import type { World } from '../../world'
import { changeProjectPrice } from '../mall/prices'
import { projectOf } from '../projects/owned'
import { wholesaleProduct } from './quotedProducts'

const sku = { projectId: id, storeProductId: id, skuId: id }
const points = none(v.pipe(number, v.minValue(0), v.maxValue(100)))
const money = none(v.pipe(number, v.minValue(0)))

/** Wholesale goods within a project, and what they cost there. */
export default function wholesale(world: World) {
  const { products } = world
  return [
    post(
      '/api/front/store/inquiry/product/queryWholesaleProductDetail',
      v.looseObject(sku),
      ({ me, body }): QuotedProduct => {
        projectOf(world, body.projectId, me)
        return wholesaleProduct(world, body.projectId, found(products.get(body.storeProductId), '商品'), body.skuId)
      },
    ),
    post(
      '/api/front/store/inquiry/product/updateWholesaleProduct',
      v.object({
        ...sku,
        smallAddPoint: points,
        localAddPoint: points,
        guideAddPoint: points,
        freightAmount: money,
        installAmount: money,
        remark: v.optional(text),
      }),
      ({ me, body: { projectId, storeProductId, skuId, ...changes } }) => {
        projectOf(world, projectId, me)
        changeProjectPrice(world, projectId, found(products.get(storeProductId), '商品'), skuId, changes)
      },
    ),
  ]
}
