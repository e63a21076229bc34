import { onMounted, onUnmounted } from 'vue'
import { examineGraphics } from '@/components/gpu/graphics'
import { bus } from '@/core/bus'
import { useAccount } from '@/session/account'
import { useConversations } from '@/session/conversations'
import { useCurrentProject } from '@/session/currentProject'
import { useOrganisation } from '@/session/organisation'
import { useWorkMenu } from '@/session/workMenu'

/**
 * Loads what every screen of the role needs, the menu first. What can't be had is told by the request layer and left
 * out, until the network is back.
 */
export function useWork() {
  const account = useAccount()
  const organisation = useOrganisation()
  const menu = useWorkMenu()
  const missing = new Set([
    account.getUserInfo,
    account.getProfile,
    account.getRoleInfo,
    organisation.getBrandList,
    organisation.getDistrictListStore,
    organisation.getOrgTypeStore,
    organisation.getOrgList,
    useCurrentProject().getCurrentProject,
    useConversations().connect,
  ])

  async function loadMenu() {
    const tree = await menu.getWorkMenus()
    if (tree) bus.emit('goMenus', tree)
  }
  const loadMissing = () =>
    missing.forEach((part) => {
      const asked: Promise<unknown> = part()
      asked.then(() => missing.delete(part)).catch(() => undefined)
    })
  function whenBack() {
    if (menu.failure) void loadMenu()
    loadMissing()
  }

  onMounted(() => {
    void loadMenu()
    loadMissing()
    examineGraphics().catch(console.error)
  })
  window.addEventListener('online', whenBack)
  onUnmounted(() => window.removeEventListener('online', whenBack))
}
