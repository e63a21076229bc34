import { isTest } from '#contract/endpoints'
import { toast } from '@/core/prompts'
import { type Caller, RequestFailure, speakingAs } from '@/core/request'
import type { StoredText } from '@/core/storage'
import { imUserLogin, registImUser, storeLogin } from '@/services/accountImApi'
import { checkMemberAndAutoLogin } from '@/services/buyerMallApi'

/** What a sign-in has collected: nothing of it is stored before the rest is there. */
export type Tokens = Partial<Record<StoredText, string>>

/**
 * Signs in to messaging. A user whom it doesn't know yet is made known to it, once. Nothing when that fails, which the
 * user has been told unless the sign-in was given up.
 */
export async function signInToMessaging(
  lxuUid: number | string,
  as: Caller,
  mayRegister = true,
): Promise<Tokens | undefined> {
  // In the test set any failure may mean that.
  let unknown = isTest(window.desktop.endpoints.is_test)
  try {
    const session = (await speakingAs(as, () => imUserLogin({ lxuUid })))?.result
    if (session?.rongCloudToken && session.rong_auth_cookie)
      return { rongCloudToken: session.rongCloudToken, cookie: session.rong_auth_cookie }
  } catch (failure) {
    unknown ||= failure instanceof RequestFailure && failure.body === 'User not exists'
  }
  const tell: typeof toast = (...message) => as.signal.aborted || toast(...message)
  if (as.signal.aborted) return undefined
  if (!unknown || !mayRegister) {
    tell('info', '融云接口登录失败')
    return undefined
  }
  const registered = await speakingAs(as, () => registImUser(lxuUid)).catch(() => undefined)
  if (registered?.code !== 200) {
    tell('error', '融云补偿失败，请稍后再试')
    return undefined
  }
  tell('success', '融云补偿成功，正在登陆')
  return signInToMessaging(lxuUid, as, false)
}

/** Signs in to the mall, which knows the user as a buyer and as a seller. `isWhole` when neither call failed. */
export async function signInToMall(as: Caller): Promise<{ tokens: Tokens; isWhole: boolean }> {
  const tokens: Tokens = {}
  try {
    const buyer = (await speakingAs(as, checkMemberAndAutoLogin))?.result
    if (buyer) Object.assign(tokens, { accessToken: buyer.accessToken, refreshToken: buyer.refreshToken })
    const seller = (await speakingAs(as, storeLogin))?.result
    if (seller) Object.assign(tokens, { access_Token: seller.accessToken, refresh_Token: seller.refreshToken })
    return { tokens, isWhole: true }
  } catch {
    return { tokens, isWhole: false }
  }
}
