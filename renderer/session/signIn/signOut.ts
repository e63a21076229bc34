import { ref } from 'vue'
import { askDesktop } from '@/core/desktop/desktop'
import { mustConfirm } from '@/core/prompts'
import { forgetAnswers } from '@/core/queryClient'
import { currentSignIn, endRunningCalls } from '@/core/request'
import { clearLoginStorage, storage } from '@/core/storage'
import { windowKind } from '@/core/desktop/windowKind'
import { useAccount } from '../account'
import { useHandover } from '../pages/handover'
import { hasTyped } from '../pages/leaving'
import { leadTo, router } from '../pages/router'
import { useTabs } from '../pages/tabs'
import { useWorkMenu } from '../workMenu'

export const isSignedIn = () =>
  Boolean(storage.text('cookie') && storage.text('rongCloudToken') && storage.text('AuthoriZation'))

/** What a role leaves behind in this window: tabs, menu, and what the services told it. */
export function leaveWork() {
  useTabs().resetTabs()
  useWorkMenu().clearMenuRoutes()
  useHandover().$reset()
  forgetAnswers()
}

/** Forgets who is signed in, and all that was theirs. */
function forgetSignIn(isLost: boolean) {
  endRunningCalls({ tell: isLost })
  clearLoginStorage()
  Object.assign(useAccount(), { user: undefined, role: undefined, userInfo: undefined })
  leaveWork()
}

/** The screens go at the same moment: left standing, they would ask on without a sign-in. */
export async function signOut({ isLost = false } = {}) {
  const forget = () => forgetSignIn(isLost)
  if (windowKind === 'main') {
    await leadTo('/login', forget)
    return
  }
  forget()
  await askDesktop('window-close')
}

/**
 * Windows share what is stored about who is signed in. When that changes, child windows close, and when one of them has
 * found the sign-in ended, the main window follows. A rented computer goes on for who began it.
 */
export function followOtherWindows() {
  window.addEventListener('storage', ({ key }) => {
    if (key !== 'lxuUid' || windowKind === 'stream') return
    if (windowKind === 'child') void askDesktop('window-close')
    else if (!storage.text(key)) void loseSignIn()
  })
}

/** Whose work, with what they have typed, waits below the sign-in page: the `lxuUid` of their role. */
export const interrupted = ref<string>()

/** A sign-in ended, which nobody chose. Who has typed something finds it when they sign in again. */
async function loseSignIn() {
  // At the sign-in page there is nobody to forget, but somebody may be on their way in.
  if (!storage.text('AuthoriZation') && router.currentRoute.value.path === '/login') return
  const role = useAccount().role?.lxuUid
  if (!role || !hasTyped() || windowKind !== 'main') {
    await signOut({ isLost: true })
    return
  }
  interrupted.value = String(role)
  endRunningCalls({ tell: true, goesOn: true })
  clearLoginStorage()
}

let asking: Promise<void> | undefined

/** Sends the user to the sign-in page. Calls and navigations that find it out together tell it once. */
export async function mustSignIn(reason: string) {
  if (interrupted.value) return
  // A sign-in that was on its way may end well while this stands. It is no longer true then.
  const until = currentSignIn()
  asking ??= mustConfirm(reason, { until })
    .then(() => (until.aborted ? undefined : loseSignIn()))
    .finally(() => (asking = undefined))
  await asking
}

/** What is refused after a sign-out tells nobody anything new. */
export const signInExpired = async () => {
  if (storage.text('AuthoriZation')) await mustSignIn('登录过期，请重新登录')
}
