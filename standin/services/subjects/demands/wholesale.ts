import * as v from 'valibot'
import type { QuotedProduct } from '#contract/records/quote'
import { found } from '../../http/answers'
import { post } from '../../http/routes'
import { id, none, number, text } from '../../http/shapes'
import type { World } from '../../world'
import type { User } from '../account/records'
import { changeProjectPrice } from '../mall/prices'
import { projectOf } from '../projects/owned'
import { wholesaleProduct } from './quotes/quotedProducts'
import { checkRights, quoteRoleOf, type SetPrices } from './quotes/priceRights'
import type { Quote } from './records'

const sku = { projectId: id, storeProductId: id, skuId: id }
const points = none(v.pipe(number, v.minValue(0), v.maxValue(100)))
const money = none(v.pipe(number, v.minValue(0)))

type Changes = Parameters<typeof changeProjectPrice>[4]

/** What isn't given stays as it was. */
export function changeInProject(
  world: World,
  me: User,
  { projectId, productId, skuId }: Pick<Quote, 'projectId' | 'productId' | 'skuId'>,
  changes: Changes,
) {
  projectOf(world, projectId, me)
  const product = found(world.products.get(productId), '商品')
  const before = wholesaleProduct(world, projectId, product, skuId)
  const after: SetPrices = {
    platformAddPoint: changes.platformAddPoint ?? before.platformAddPoint,
    smallAddPoint: changes.smallAddPoint ?? before.smallAddPoint,
    guideAddPoint: changes.guideAddPoint ?? before.guideAddPoint,
  }
  checkRights(quoteRoleOf(world, me), product.buyType === 2 ? 5 : 6, before, after)
  changeProjectPrice(world, projectId, product, skuId, changes)
}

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
        changeInProject(world, me, { projectId, productId: storeProductId, skuId }, changes)
      },
    ),
  ]
}
