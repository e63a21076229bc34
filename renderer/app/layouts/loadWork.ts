import { examineGraphics } from '@/components/gpu/graphics'
import { bus } from '@/core/bus'
import { useAccount } from '@/session/account'
import { useCurrentProject } from '@/session/currentProject'
import { useOrganisation } from '@/session/organisation'
import { useWorkMenu } from '@/session/workMenu'

/** What every screen of the role needs, the menu first. What can't be had is told by the request layer and left out. */
export async function loadWork() {
  const account = useAccount()
  const organisation = useOrganisation()
  const menus = useWorkMenu().getWorkMenus()
  void Promise.allSettled([
    account.getUserInfo(),
    account.getProfile(),
    account.getRoleInfo(),
    organisation.getBrandList(),
    organisation.getDistrictListStore(),
    organisation.getOrgTypeStore(),
    organisation.getOrgList(),
    useCurrentProject().getCurrentProject(),
    examineGraphics(),
  ])
  const tree = await menus
  if (tree) bus.emit('goMenus', tree)
}
