import { defineAsyncComponent } from 'vue'
import type { GoodsCard } from '#contract/records/goods'
import { notBuiltYet } from '@/components/states/notBuiltYet'

/** Goods and show flats of a shop or a business district. */
export const LibrarySwitcher = defineAsyncComponent(() => import('./library/LibrarySwitcher.vue'))

/**
 * The goods that the page's parameters name. `sideBar` tells whether the current project has a place beside them,
 * `lookalikes` asks for those that look like the given ones.
 */
export const GoodsDetail = notBuiltYet<{
  from?: string
  esQuery?: object
  newWindow?: boolean
  onSideBar?: (shown: boolean) => unknown
  onLookalikes?: (goods: Pick<GoodsCard, 'id' | 'goodsId'>) => unknown
}>('素材详情')
