import type { GoodsCard } from '#contract/records/goods'
import { askDesktop } from '@/core/desktop/desktop'
import { useCurrentProject } from '@/session/currentProject'

/** Shows goods that were found beside others in a window of their own, from which they can be dragged as well. */
export function openLookalike({ id, goodsId }: Pick<GoodsCard, 'id' | 'goodsId'>) {
  const query = new URLSearchParams({
    skuId: id,
    goodsId,
    dpro_id: String(useCurrentProject().dpro_id),
    isNewWindowDetail: 'true',
  })
  return askDesktop('open-new-win', { url: `/win_window/animationLibrary?${query}`, resizable: true })
}
