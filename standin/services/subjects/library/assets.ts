import * as v from 'valibot'
import type { PurchasedGoods } from '#contract/records/goods'
import { found, Said } from '../../http/answers'
import { get, post } from '../../http/routes'
import { id, maybe, none, text } from '../../http/shapes'
import type { World } from '../../world'
import { mentions } from '../../words'
import { priced, sell } from '../finance/sell'
import { makeProject } from '../projects/projectForm'
import { goodsCard, wording } from '../publishing/goodsViews'
import { delisted } from './bonds'
import { isAssetOf } from './skuView'

/** The code by which a purchase succeeds. */
export const bought = 31_019

/** Goods that users and their organisations have bought. */
export default function boughtGoods(world: World) {
  const { assets, materials } = world
  return [
    get(
      '/buyer/asset/queryIsAssetByGoodsSkuId',
      (call) => assets.find(isAssetOf(call.me, call.id('goodsSkuId'))) ?? null,
    ),
    post('/buyer/asset/buyOption', v.looseObject({ goodsSkuId: id }), ({ me, body: { goodsSkuId } }) => {
      const material = found(materials.get(goodsSkuId), '素材')
      const { goodsName, model, pictures } = material
      sell(world, me, [priced(material)])
      const project =
        model.class === 'project'
          ? makeProject(world, me.id, { name: goodsName, coverImageUrl: pictures[0], status: 1 })
          : undefined
      return new Said('购买成功', { projectId: project?.id, projectName: project?.name }, bought)
    }),
    post(
      '/buyer/asset/listByPage',
      v.looseObject({ orgId: none(id), categoryPath: maybe(text), goodsName: maybe(text), goodsId: maybe(text) }),
      (call) => {
        const { orgId, categoryPath, goodsName, goodsId } = call.body
        const path = categoryPath?.split(',').filter(Boolean) ?? []
        const rows = assets
          .where((asset) => (orgId ? asset.orgId === orgId && orgId === call.me.orgId : asset.userId === call.me.id))
          .toReversed()
          .flatMap(({ skuId }) => materials.get(skuId) ?? [])
          .filter(
            (goods) =>
              path.every((category) => goods.categoryPath.includes(category)) &&
              mentions(goodsName, goods.goodsName) &&
              (!goodsId || [goods.id, goods.goodsId].includes(Number(goodsId))),
          )
        return call.page(rows, (goods): PurchasedGoods => {
          const { marketEnable } = wording[goods.status]
          const { brandId, brandName, brandUrl } = goodsCard(world, goods)
          return {
            skuId: String(goods.id),
            goodsId: String(goods.goodsId),
            name: goods.goodsName,
            title: goods.goodsName,
            url: goods.pictures[0] ?? '',
            marketEnable,
            status: marketEnable === 'UPPER' ? 1 : delisted,
            dmClass: goods.model.class,
            dmId: goods.model.id,
            brandId,
            brandName,
            brandUrl,
            mqClassificationId: goods.mqClassificationId,
          }
        })
      },
    ),
  ]
}
