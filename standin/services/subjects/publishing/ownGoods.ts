import { get } from '../../http/routes'
import type { World } from '../../world'
import { managedGoods, wording } from './goodsViews'
import type { Material } from './records'

/** What users have uploaded. */
export default function ownGoods(world: World) {
  const { materials } = world
  /** Drafts, and what came back from the audit or was taken down. */
  const isUnpublished = ({ status }: Material) => ['draft', 'refused', 'down'].includes(status)
  return [
    get('/store/goods/goods/list', (call) => {
      const { marketEnable, authFlag, goodsName = '', isQueryStayPublish } = call.query
      const rows = materials.where((material) => {
        const worded = wording[material.status]
        return (
          material.ownerId === call.me.id &&
          (isQueryStayPublish !== 'true' || isUnpublished(material)) &&
          (!marketEnable || worded.marketEnable === marketEnable) &&
          (!authFlag || worded.authFlag === authFlag) &&
          (material.goodsName.includes(goodsName) || String(material.goodsId) === goodsName)
        )
      })
      return call.page(rows.toReversed(), (material) => managedGoods(world, material))
    }),
  ]
}
