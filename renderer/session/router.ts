import {
  createRouter,
  createWebHashHistory,
  isNavigationFailure,
  NavigationFailureType,
  type RouteLocationRaw,
} from 'vue-router'
import { mayLeave } from './leaving'

declare module 'vue-router' {
  interface RouteMeta {
    /** Names the tab of the page; "home" and "small_shop" light these switches of the top menu. */
    title?: string
    /** Opens only for a role whose work menu holds the path. */
    permission?: boolean
    /** The page keeps its state while others are shown. */
    keepAlive?: boolean
    /** Takes the whole width: no work menu at the left. */
    isFull?: boolean
    /** Every entry opens a tab. */
    addTab?: boolean
    /** The work-menu entry that stays marked while this page is shown. */
    parentPath?: string
    /** Where the user came from; written by the guard. */
    previousRoute?: { name?: string; path: string }
  }
}

/** The window's one router. The application gives it its screens at start; what is no component navigates with it. */
export const router = createRouter({ history: createWebHashHistory(), routes: [] })

/** Opens an address and, at the very moment when the screen changes, what the new screen reads. */
export async function openWith(address: RouteLocationRaw, change: () => void) {
  // A page that stays takes up something else.
  if (router.resolve(address).path === router.currentRoute.value.path && !(await mayLeave())) return
  const stop = router.afterEach((_to, _from, failure) => {
    stop()
    if (!isNavigationFailure(failure, NavigationFailureType.aborted)) change()
  })
  await router.push(address)
}
