/*
 * Shows wholesale goods inside a project and lets their points and extra costs be changed there,
 * while changePoints alters the goods themselves. Both ways of changing pass checkRights before
 * they store anything. The project's price is worked out on this side; what the page sends as
 * alterPrice serves only as a comparison.
 */
import * as v from 'valibot'
import type { QuotedProduct } from '#contract/records/quote'
import { found, refuse } from '../../http/answers'
import { post } from '../../http/routes'
import { id, none, number, text } from '../../http/shapes'
import type { World } from '../../world'
import type { User } from '../account/records'
import { changeProjectPrice, projectPrice, settlePrices } from '../mall/prices'
import type { Product } from '../mall/records'
import { projectOf } from '../projects/owned'
import { wholesaleProduct } from './quotes/quotedProducts'
import { checkRights, quoteRoleOf, type SetPrices } from './quotes/priceRights'

const sku = { projectId: id, storeProductId: id, skuId: id }
const points = none(v.pipe(number, v.minValue(0), v.maxValue(100)))
/** Emptied, it costs nothing. */
const money = v.optional(
  v.pipe(v.nullable(v.union([v.string(), v.number()])), v.transform(Number), v.number(), v.minValue(0)),
)

const typeOf = ({ buyType }: Product) => (buyType === 2 ? 5 : 6)

/** The points of the goods themselves. What projects pay that have taken them is settled there, and stays. */
export function changePoints(world: World, me: User, product: Product, points: SetPrices) {
  // Fields left undefined are dropped, so that they neither count as changes nor overwrite stored
  // points.
  const given = Object.fromEntries(Object.entries(points).filter(([, value]) => value !== undefined))
  checkRights(quoteRoleOf(world, me), typeOf(product), product, given)
  // Must come before the change, while the product still carries its old points.
  settlePrices(world, product)
  world.products.change(product, given)
}

/** Wholesale goods within a project, and what they cost there. */
export default function wholesale(world: World) {
  const { products } = world
  return [
    post(
      '/api/front/store/inquiry/product/queryWholesaleProductDetail',
      v.looseObject(sku),
      ({ me, body }): QuotedProduct => {
        // The result is dropped; the call is made for its check of the project against the user.
        projectOf(world, body.projectId, me)
        return wholesaleProduct(world, body.projectId, found(products.get(body.storeProductId), '商品'), body.skuId)
      },
    ),
    post(
      '/api/front/store/inquiry/product/updateWholesaleProduct',
      v.object({
        ...sku,
        alterPrice: number,
        smallAddPoint: points,
        localAddPoint: points,
        guideAddPoint: points,
        freightAmount: money,
        installAmount: money,
        remark: v.optional(text),
      }),
      ({ me, body: { projectId, storeProductId, skuId, alterPrice, ...changes } }) => {
        projectOf(world, projectId, me)
        const product = found(products.get(storeProductId), '商品')
        const { smallAddPoint } = projectPrice(world, projectId, product, skuId)
        // The project's own small points are compared, but the product's guide points. A field
        // left out counts as 0 afterwards, so omitting it where 10 stood is checked as a change
        // from 10 to 0.
        const before = { smallAddPoint, guideAddPoint: product.guideAddPoint }
        const after = { smallAddPoint: changes.smallAddPoint ?? 0, guideAddPoint: changes.guideAddPoint ?? 0 }
        checkRights(quoteRoleOf(world, me), typeOf(product), before, after)
        const changed = changeProjectPrice(world, projectId, product, skuId, changes)
        if (alterPrice !== changed.alterPrice) refuse('零售价与加点不符')
      },
    ),
  ]
}
