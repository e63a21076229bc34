import { signInFromStart } from '@/account'
import { prepareCloudCompanion } from '@/cloud'
import { askDesktop, hear } from '@/core/desktop/desktop'
import { useAccount } from '@/session/account'
import { isSignedIn, signOut } from '@/session/signIn/signOut'

/**
 * On a rented cloud PC nobody signed in before belongs to who opened it now: the workbench signs in by itself. `ready`
 * ends when the user has read what comes first.
 */
export function followCloudPc(ready: () => Promise<unknown>) {
  const { setYunLogin } = useAccount()
  // The news comes once in a run; a page that was loaded anew has to ask.
  void askDesktop('is-yun-login').then(setYunLogin)

  hear('is-yun-login', async (isCloudPc) => {
    if (!isCloudPc) return
    setYunLogin(true)
    // Forgetting ends all calls: at a first start there is nobody to forget, and the release notes are on their way.
    if (isSignedIn()) await signOut()
    void prepareCloudCompanion()
    await ready()
    await signInFromStart()
  })
}
