import type { LoginUser, Role } from '#contract/records/account'
import { bus } from '@/core/bus'
import { messaging } from '@/core/messaging'
import { endRunningCalls } from '@/core/request'
import { clearLoginStorage, storage } from '@/core/storage'
import { userSelectRole } from '@/services/accountImApi'
import { useAccount } from './account'
import { signInToMall, signInToMessaging } from './messagingAndMall'
import { leaveFreely, mayLeave } from './leaving'
import { openWith, router } from './router'
import { leaveWork } from './signOut'
import { useWorkMenu } from './workMenu'

/** How the role was chosen: from the list after a sign-in, from the list during work, or by the start of a cloud PC. */
export type RoleChoice = 'sign-in' | 'switch' | 'cloud-pc'

/**
 * Takes up one role of the account: signs in to messaging and the mall, then opens the workbench. `userAccount` and
 * `AuthoriZation` are stored by then. False when it had to stop, which the user has been told.
 */
export async function completeSignIn(user: LoginUser, lxuUid: number | string, choice: RoleChoice): Promise<boolean> {
  if (choice === 'switch' && !(await mayLeave())) return false
  const role = user.chooseRole?.find((one) => String(one.lxuUid) === String(lxuUid))
  takeRole(user, role, lxuUid)
  if (!(await signInToMessaging(lxuUid))) return false
  const inMall = await signInToMall().then(
    () => true,
    () => false,
  )
  if (choice !== 'cloud-pc') {
    if (inMall && role) userSelectRole({ roleId: role.roleId }).catch(() => undefined)
    rememberRole(role?.lxuUid ?? Number(lxuUid))
  }
  if (choice === 'switch') setTimeout(() => bus.emit('roleSwitched'), 500)
  bus.once('goMenus', openDefaultWork)
  await messaging.disconnect()
  const change = () => {
    leaveWork()
    bus.emit('selectRole')
  }
  await leaveFreely(() => openWith('/', change))
  return true
}

/** Nothing of the former role stays: a step that fails further on would leave its token in use. */
function takeRole(user: LoginUser, role: Role | undefined, lxuUid: number | string) {
  const token = storage.text('AuthoriZation')
  endRunningCalls()
  clearLoginStorage()
  storage.remove('rongCloudToken')
  storage.remove('managerRefreshToken')
  storage.setText('AuthoriZation', token)
  storage.setText('lxuUid', lxuUid)
  if (role) storage.setText('article_Token', role.adminToken)
  Object.assign(useAccount(), { user: { ...user, desc: role?.role }, role, userInfo: undefined })
}

/** The account's next sign-in proposes this role. */
function rememberRole(lastLoginUid: number) {
  const account = storage.text('userAccount')
  const cache = storage.record('loginCache') ?? {}
  storage.setRecord('loginCache', { ...cache, [account]: { defaultLoginUid: '', ...cache[account], lastLoginUid } })
}

function openDefaultWork() {
  const [first] = useWorkMenu().flatMenuRoutes
  if (storage.text('isDefaultWork') === 'true' && first) void router.push(first)
}
