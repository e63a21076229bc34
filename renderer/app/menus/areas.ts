import { ask } from '@/core/desktop'
import { payload } from '@/core/request'
import { storage } from '@/core/storage'
import { getHuijingUpdatePakV27 } from '@/services/projectApi'
import { useHandover } from '@/session/handover'
import { router } from '@/session/router'
import { useTabs } from '@/session/tabs'
import { useWorkMenu } from '@/session/workMenu'

export type Area = 'home' | 'small_shop' | 'work'

/** Opens an area of the workbench; the work area where the user left it. */
export async function openArea(area: Area) {
  useTabs().setActiveTab(area)
  if (area === 'home') return router.push('/home/home')
  if (area === 'small_shop') return router.push('/smallShop/index')
  void updateScenePacks().catch(() => undefined)
  const { lastEntry, flatMenuRoutes } = useWorkMenu()
  if (lastEntry) {
    const handover = useHandover()
    handover.setRoutePath('/goodsIndex')
    if (router.currentRoute.value.name === 'goodsDetail') handover.isGoback = true
  }
  return router.push(lastEntry || flatMenuRoutes[0] || '/chat/message')
}

/** Has the main process bring the companion client's scenes up to date. */
async function updateScenePacks() {
  const packs = await payload(getHuijingUpdatePakV27())
  await ask('hJ-download', { ...packs, path: storage.text('lxu_path_1.1') })
}
