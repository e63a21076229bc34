import { type Component, defineAsyncComponent } from 'vue'
import { Recharge } from '@/finance'
import { LXUsearch, PictureSearch } from '@/home'
import { GoodsDetail } from '@/mall'
import { GoodsGrid, GoodsIndex, ProjectSideBar } from '.'

/** What a library page may show in its place, by the name that the inner page's path holds. */
export const componentsContext: Record<string, Component | undefined> = {
  LXUsearch,
  animationLibrary: defineAsyncComponent(() => import('./pages/LibraryShell.vue')),
  audit: defineAsyncComponent(() => import('./publishing/audit/AuditPage.vue')),
  fixed: ProjectSideBar,
  goods: GoodsGrid,
  goodsDetail: GoodsDetail,
  goodsIndex: GoodsIndex,
  recharge: Recharge,
  searchDrawing: PictureSearch,
}
