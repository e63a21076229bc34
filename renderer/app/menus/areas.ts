import { isNavigationFailure, NavigationFailureType, type RouteLocationRaw } from 'vue-router'
import { useHandover } from '@/session/pages/handover'
import { router } from '@/session/pages/router'
import { useTabs } from '@/session/pages/tabs'
import { useWorkMenu } from '@/session/workMenu'
import { updateScenePacks } from './scenePacks'

export type Area = 'home' | 'small_shop' | 'work'

/** Opens an area of the workbench; the work area where the user left it. */
export async function openArea(area: Area) {
  const failure = await router.push(addressOf(area))
  // Who is there already may have had another tab lit.
  if (!failure || isNavigationFailure(failure, NavigationFailureType.duplicated)) useTabs().setActiveTab(area)
}

function addressOf(area: Area): RouteLocationRaw {
  if (area === 'home') return '/home/home'
  if (area === 'small_shop') return '/smallShop/index'
  void updateScenePacks().catch(() => undefined)
  const { lastEntry, flatMenuRoutes } = useWorkMenu()
  if (lastEntry) {
    const { setRoutePath, setIsGoback } = useHandover()
    setRoutePath('/goodsIndex')
    if (router.currentRoute.value.name === 'goodsDetail') setIsGoback(true)
  }
  // Who has no menu is offered to load it, also when they stand there already.
  return lastEntry || flatMenuRoutes[0] || { path: '/chat/message', force: true }
}
