import type { GoodsCard } from '#contract/records/goods'
import { useCollect } from '@/session/collecting'

/** Collects the goods of a card, which notes it. */
export function useCollectGoods() {
  const toggle = useCollect('goods', { added: '收藏商品成功,可以前往个人中心我的收藏查看' })
  return async (goods: GoodsCard) => void (goods.favor = (await toggle(goods.id, goods.favor)) ?? goods.favor)
}
