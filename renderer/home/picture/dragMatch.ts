import type { GoodsCard } from '#contract/records/goods'
import { pick } from '@/core/values/pick'
import { toast } from '@/core/prompts'
import { esGoodsSearch } from '@/services/buyerMallApi'
import { dragGoods, toSceneItem } from '@/session/draggedGoods'

const newest = { pageNumber: 1, pageSize: 60, sort: 'releaseTime', order: 'desc' }

/** Lets a project take what was found. The search by picture doesn't always tell which model it is. */
export async function dragMatch(match: GoodsCard) {
  const found = match.dmInfo ? match : (await esGoodsSearch({ ...newest, keyword: match.spuId }))?.result?.records?.[0]
  if (!found) {
    toast('warning', '获取不到该产品参数')
    return
  }
  const item = toSceneItem({ ...found, mqClassificationId: match.mqClassificationId })
  dragGoods(pick(item, ['dmClass', 'dmId', 'dmName', 'dmUrl', 'mqClassificationId']))
}
