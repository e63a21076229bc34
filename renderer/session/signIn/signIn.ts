import type { LoginUser, Role } from '#contract/records/account'
import { bus } from '@/core/bus'
import { messaging } from '@/core/messaging'
import { forgetAnswers, queryClient } from '@/core/queryClient'
import { type Caller, currentSignIn, endRunningCalls } from '@/core/request'
import { clearLoginStorage, forgetTraces, storage, type StoredText } from '@/core/storage'
import { idOf, sameId } from '@/core/values/ids'
import { userSelectRole } from '@/services/accountImApi'
import { cookieHeaders, loginHeaders } from '@/services/headers'
import { useAccount } from '../account'
import { mayEnd } from '../pages/leaving'
import { signInToMall, signInToMessaging, type Tokens } from './messagingAndMall'
import { leadTo, router } from '../pages/router'
import { interrupted, isSignedIn, leaveWork } from './signOut'
import { useWorkMenu } from '../workMenu'

/**
 * A sign-in, the automatic one of a cloud PC and a change of role are one thing. They collect what they need aside, and
 * are taken over whole, in one moment; until then whoever was signed in works on. The latest one counts.
 */

/** How the role was chosen: from the list after a sign-in, from the list during work, or by the start of a cloud PC. */
type RoleChoice = 'sign-in' | 'switch' | 'cloud-pc'

/** An account that the services have let in, and the name that it signed in with. */
export interface Admitted {
  user: LoginUser
  account: string
}

let latest = new AbortController()

/** Every press on a button that signs in begins here. The signal comes when another one has begun, or a sign-out. */
export function beginSignIn() {
  latest.abort()
  latest = new AbortController()
  return AbortSignal.any([latest.signal, currentSignIn()])
}

/** Takes up one role of an account and opens the workbench. False when it had to stop, which the user has been told. */
export async function completeSignIn(
  { user, account }: Admitted,
  lxuUid: number | string,
  choice: RoleChoice,
  signal = beginSignIn(),
): Promise<boolean> {
  const role = user.chooseRole?.find((one) => sameId(one.lxuUid, lxuUid))
  const login = choice === 'switch' ? storage.text('AuthoriZation') : user.token
  const as = (headers: Caller['headers']) => ({ headers, signal })

  const messages = await signInToMessaging(lxuUid, as(loginHeaders(login, lxuUid, role)))
  if (!messages) return false
  const mall = await signInToMall(as(cookieHeaders(messages.cookie, role)))
  const isBack = sameId(interrupted.value, lxuUid)
  const mayBegin = () => isBack || mayEnd({ cutOff: Boolean(interrupted.value) })
  if (signal.aborted || !(await mayBegin()) || signal.aborted) return false

  const tokens = { ...messages, ...mall.tokens, AuthoriZation: login, userAccount: account }
  const takeUp = () => {
    takeOver({ user, role, lxuUid, tokens }, isBack)
    if (choice === 'cloud-pc') return
    rememberRole(account, role?.lxuUid ?? idOf(lxuUid))
    if (role && mall.isWhole) userSelectRole({ roleId: role.roleId }).catch(() => undefined)
  }
  if (isBack) {
    takeUp()
    goOn()
    return true
  }
  if (!(await openWorkbench(takeUp, signal))) return false
  // The frame, which drops the pages that it has kept, is being made anew and wouldn't hear it yet.
  if (choice === 'switch') setTimeout(() => bus.emit('roleSwitched'), 500)
  return true
}

/** Stores the account and role that a rented computer signs in with. That signs in nobody here. */
export function storeForRentedComputer({ user, account }: Admitted, role: Role) {
  beginSignIn()
  const tokens = { AuthoriZation: user.token, userAccount: account }
  const isTheirs = storage.text('lxuUid') === String(role.lxuUid)
  if (!isTheirs && !interrupted.value) {
    takeOver({ role, lxuUid: role.lxuUid, tokens })
    forgetAnswers()
    return
  }
  // What is open here stays as it is.
  storage.setRecord('role', role)
  storeTokens({ ...tokens, lxuUid: String(role.lxuUid) })
}

interface Identity {
  user?: LoginUser
  role?: Role
  lxuUid: number | string
  tokens: Tokens
}

/** Nothing of the former role stays, and other windows see the new one whole: they go by `lxuUid`, the last of all. */
function takeOver({ user, role, lxuUid, tokens }: Identity, goesOn = false) {
  if (tokens.userAccount !== storage.text('userAccount')) forgetTraces()
  endRunningCalls({ tell: true, goesOn })
  clearLoginStorage()
  storage.remove('rongCloudToken')
  storage.remove('managerRefreshToken')
  storeTokens({ ...tokens, ...(user && role ? { article_Token: role.adminToken } : undefined) })
  Object.assign(useAccount(), {
    user: user && { ...user, desc: role?.role },
    role,
    userInfo: undefined,
    roleInfo: undefined,
  })
  storage.setText('lxuUid', lxuUid)
}

const storeTokens = (tokens: Tokens) =>
  Object.entries(tokens).forEach(([key, value]) => storage.setText(key as StoredText, value ?? ''))

/** The screens stand as they were left. What they were refused meanwhile they ask again. */
function goOn() {
  interrupted.value = undefined
  bus.emit('signedInAgain')
  void queryClient.refetchQueries({ type: 'active', predicate: ({ state }) => state.status === 'error' })
}

/** False when the sign-in was given up on the way. */
async function openWorkbench(takeUp: () => void, signal: AbortSignal) {
  let isTaken = false
  function take() {
    if (isTaken || signal.aborted) return
    isTaken = true
    takeUp()
    interrupted.value = undefined
    leaveWork()
    void messaging.disconnect()
  }
  function change() {
    take()
    if (isTaken) bus.emit('selectRole')
  }
  // Nobody enters without a sign-in, so it comes before the way. Otherwise the old screen goes at the same moment.
  if (!isSignedIn()) take()
  await leadTo('/', change, () => isTaken || !signal.aborted)
  if (isTaken) openDefaultWork()
  return isTaken
}

/** The account's next sign-in proposes this role. */
function rememberRole(account: string, lastLoginUid: number) {
  const cache = storage.record('loginCache') ?? {}
  storage.setRecord('loginCache', { ...cache, [account]: { defaultLoginUid: '', ...cache[account], lastLoginUid } })
}

/** Opens the first entry of the menu once that has come, unless the user has gone somewhere by then. */
function openDefaultWork() {
  if (storage.text('isDefaultWork') !== 'true') return
  const stopWaiting = bus.once('goMenus', () => {
    stopWatching()
    const [first] = useWorkMenu().flatMenuRoutes
    if (first) void router.push(first)
  })
  const stopWatching = router.beforeEach(() => {
    stopWaiting()
    stopWatching()
  })
}
