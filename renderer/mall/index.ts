import { defineAsyncComponent } from 'vue'

/** Goods and show flats of a shop or a business district. */
export const LibrarySwitcher = defineAsyncComponent(() => import('./library/LibrarySwitcher.vue'))

/**
 * The goods that the page's parameters name. `sideBar` tells whether the current project has a place beside them,
 * `lookalikes` asks for those that look like the given ones.
 */
export const GoodsDetail = defineAsyncComponent(() => import('./material/GoodsDetail.vue'))
