import { defineAsyncComponent } from 'vue'
import { notBuiltYet } from '@/components/states/notBuiltYet'

/** Goods as cards, which can be collected, opened and dragged. */
export const GoodsGrid = defineAsyncComponent(() => import('./goods/GoodsGrid.vue'))

/** The goods of a top category with their search, further categories and filters. */
export const GoodsIndex = notBuiltYet<{
  /** None: everything is searched. */
  category?: { id: string; name: string }
  /** Fields that every search is sent with. */
  query: object
  from?: string
  /** Shows further categories and filters. */
  levels?: boolean
  scene?: 'gz'
  isMaterial?: boolean
  /** Searches as the signed-in buyer. */
  token?: boolean
  /** The user wants to search everything, whatever category is chosen. */
  onSearchAll?: () => unknown
}>('素材')

/** The view of that name, which a library page shows in its place: "goodsIndex" for the inner page "/goodsIndex". */
export const componentsContext = async (name: string) => (await import('./innerViews')).innerView(name)

/** The current project, which goods are dropped on, and a way back to the top. */
export const ProjectSideBar = notBuiltYet<{ onTop?: () => unknown }>('当前项目')

/** Panes of the personal centre. */
export const CollectedGoods = defineAsyncComponent(() => import('./panes/CollectedGoods.vue'))
export const MyUploads = notBuiltYet<object>('我的上传')
export const BrowsedGoods = defineAsyncComponent(() => import('./panes/BrowsedGoods.vue'))
