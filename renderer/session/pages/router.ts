import {
  createRouter,
  createWebHashHistory,
  isNavigationFailure,
  NavigationFailureType,
  type RouteLocationRaw,
} from 'vue-router'
import { leaveFreely, mayLeave } from './leaving'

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

/** Who came from nowhere, such as by a link, finds the home page. */
export const goBack = () => (router.options.history.state.back ? router.back() : void router.push('/'))

/**
 * Opens an address and, at the very moment when the screen changes, what the new screen reads. False when it came to
 * neither: the user stays, or has gone elsewhere meanwhile.
 */
export async function openWith(address: RouteLocationRaw, change: () => void) {
  const wanted = router.resolve(address)
  // A page that stays takes up something else.
  const stays = wanted.path === router.currentRoute.value.path
  if (stays && !(await mayLeave())) return false
  let isOpen = false
  const stop = router.afterEach((to, _from, failure) => {
    const isOther = (to.redirectedFrom ?? to).fullPath !== wanted.fullPath
    // One that leads to where the user is already has led there.
    const isThere = !failure || isNavigationFailure(failure, NavigationFailureType.duplicated)
    if (isOpen || isOther || !isThere) return
    isOpen = true
    change()
  })
  const go = () => router.push(address)
  await (stays ? leaveFreely(go) : go()).finally(stop)
  return isOpen
}

/**
 * The same for what is settled already: nobody is asked, and a click in between leads nowhere. `isStillOn` tells whether
 * it is.
 */
export const leadTo = (address: RouteLocationRaw, change: () => void, isStillOn = () => true) =>
  leaveFreely(async () => {
    if ((await openWith(address, change)) || !isStillOn()) return
    change()
    await router.push(address)
  })
