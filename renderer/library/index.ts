import { defineAsyncComponent } from 'vue'

/** Goods as cards, which can be collected, opened and dragged. */
export const GoodsGrid = defineAsyncComponent(() => import('./goods/GoodsGrid.vue'))
/** A few goods as such cards, among other things of a page. */
export const GoodsFlow = defineAsyncComponent(() => import('./goods/GoodsFlow.vue'))

/** Chooses among the categories below a top one. */
export const CategoryLevels = defineAsyncComponent(() => import('./goods/CategoryLevels.vue'))

/** The goods of a top category with their search, further categories and filters. */
export const GoodsIndex = defineAsyncComponent(() => import('./goods/GoodsIndex.vue'))

/** The goods of a brand by category, after the brand's introduction. */
export const BrandGoods = defineAsyncComponent(() => import('./brands/BrandGoods.vue'))
/** Chooses one of several brands. */
export const BrandPicker = defineAsyncComponent(() => import('./brands/BrandPicker.vue'))

/** The current project, which goods are dropped on, and a way back to the top. */
export const ProjectSideBar = defineAsyncComponent(() => import('./project/ProjectSideBar.vue'))
/** A page with the current project beside it, which its pictures are dragged into. */
export const BesideProject = defineAsyncComponent(() => import('./project/BesideProject.vue'))

/** Panes of the personal centre. */
export const CollectedGoods = defineAsyncComponent(() => import('./panes/CollectedGoods.vue'))
export const MyUploads = defineAsyncComponent(() => import('./publishing/uploads/MyUploads.vue'))
export const BrowsedGoods = defineAsyncComponent(() => import('./panes/BrowsedGoods.vue'))
