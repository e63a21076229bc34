import { isTest } from '#contract/endpoints'
import { toast } from '@/core/prompts'
import { RequestFailure } from '@/core/request'
import { storage } from '@/core/storage'
import { imUserLogin, registImUser, storeLogin } from '@/services/accountImApi'
import { checkMemberAndAutoLogin } from '@/services/buyerMallApi'

/**
 * Signs in to messaging. A user whom it doesn't know yet is made known to it, once. False when that fails; any other
 * failure is told, and the sign-in goes on without messaging.
 */
export async function signInToMessaging(lxuUid: number | string, mayRegister = true): Promise<boolean> {
  let unknown = isTest(window.desktop.endpoints.is_test)
  try {
    const session = (await imUserLogin({ lxuUid }))?.result
    if (session) {
      storage.setText('rongCloudToken', session.rongCloudToken)
      storage.setText('cookie', session.rong_auth_cookie)
      return true
    }
  } catch (failure) {
    unknown ||= failure instanceof RequestFailure && failure.body === 'User not exists'
  }
  if (!unknown || !mayRegister) {
    toast('info', '融云接口登录失败')
    return true
  }
  const registered = await registImUser(lxuUid).catch(() => undefined)
  if (registered?.code !== 200) {
    toast('error', '融云补偿失败，请稍后再试')
    return false
  }
  toast('success', '融云补偿成功，正在登陆')
  return signInToMessaging(lxuUid, false)
}

/** Signs in to the mall, which knows the user as a buyer and as a seller. */
export async function signInToMall() {
  const buyer = (await checkMemberAndAutoLogin())?.result
  if (buyer) {
    storage.setText('accessToken', buyer.accessToken)
    storage.setText('refreshToken', buyer.refreshToken)
  }
  const seller = (await storeLogin())?.result
  if (seller) {
    storage.setText('access_Token', seller.accessToken)
    storage.setText('refresh_Token', seller.refreshToken)
  }
}
