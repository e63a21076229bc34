import { onMounted, onUnmounted } from 'vue'
import { examineGraphics } from '@/components/gpu/graphics'
import { bus } from '@/core/bus'
import { windowKind } from '@/core/desktop/windowKind'
import { useAccount } from '@/session/account'
import { useConversations } from '@/session/conversations'
import { useCurrentProject } from '@/session/currentProject'
import { useOrganisation } from '@/session/organisation'
import { router } from '@/session/pages/router'
import { useWorkMenu } from '@/session/workMenu'

/**
 * Loads what every screen of the role needs, the menu first. What can't be had is told by the request layer and asked
 * for again when the user opens another page, which may need it, and when the network is back.
 */
export function useWork() {
  const account = useAccount()
  const organisation = useOrganisation()
  const menu = useWorkMenu()
  const parts: (() => Promise<unknown>)[] = [
    account.getUserInfo,
    account.getProfile,
    account.getRoleInfo,
    organisation.getBrandList,
    organisation.getDistrictListStore,
    organisation.getOrgTypeStore,
    organisation.getOrgList,
    useCurrentProject().getCurrentProject,
    // Where the provider keeps one line alone for a user, another window's would end it.
    ...(windowKind === 'main' ? [useConversations().connect] : []),
  ]
  const missing = new Set<(typeof parts)[number]>()

  async function loadMenu() {
    const tree = await menu.getWorkMenus()
    if (tree) bus.emit('goMenus', tree)
  }
  function loadMissing() {
    const wanted = [...missing]
    missing.clear()
    wanted.forEach((part) => part().catch(() => missing.add(part)))
  }
  function loadWhatFailed() {
    if (menu.failure) void loadMenu()
    loadMissing()
  }

  function loadAll() {
    void loadMenu()
    parts.forEach((part) => missing.add(part))
    loadMissing()
  }

  onMounted(() => {
    loadAll()
    examineGraphics().catch(console.error)
  })
  bus.on('signedInAgain', loadAll)
  window.addEventListener('online', loadWhatFailed)
  const stop = router.afterEach(loadWhatFailed)
  onUnmounted(() => {
    window.removeEventListener('online', loadWhatFailed)
    stop()
  })
}
