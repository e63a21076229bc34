import { useHandover } from '@/session/handover'
import { router } from '@/session/router'
import { useTabs } from '@/session/tabs'
import { useWorkMenu } from '@/session/workMenu'
import { updateScenePacks } from './scenePacks'

export type Area = 'home' | 'small_shop' | 'work'

/** Opens an area of the workbench; the work area where the user left it. */
export async function openArea(area: Area) {
  useTabs().setActiveTab(area)
  if (area === 'home') return router.push('/home/home')
  if (area === 'small_shop') return router.push('/smallShop/index')
  void updateScenePacks().catch(() => undefined)
  const { lastEntry, flatMenuRoutes } = useWorkMenu()
  if (lastEntry) {
    const { setRoutePath, setIsGoback } = useHandover()
    setRoutePath('/goodsIndex')
    if (router.currentRoute.value.name === 'goodsDetail') setIsGoback(true)
  }
  // Who has no menu is offered to load it, also when they stand there already.
  return router.push(lastEntry || flatMenuRoutes[0] || { path: '/chat/message', force: true })
}
