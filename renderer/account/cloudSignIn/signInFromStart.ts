import { ask } from '@/core/desktop'
import { toast } from '@/core/prompts'
import { storage } from '@/core/storage'
import { loginForIm } from '@/services/accountImApi'
import { router } from '@/session/router'
import { completeSignIn } from '@/session/signIn'
import { keepDefaultImages } from '../keepDefaultImages'

/** A cloud PC starts the workbench with who opened it: " --extraData " and pairs of key and value. */
export function readStart(argument = '') {
  const pairs = argument.replace(' --extraData ', '').split(',')
  const values = Object.fromEntries(pairs.map((pair) => pair.split(':') as [string, string?]))
  const { account = '', pwd = '', lxuUid = '' } = values
  return { form: { account, pwd }, lxuUid }
}

/** Signs in as who opened the cloud PC, in the role they had. Where that can't be, the sign-in page opens. */
export async function signInFromStart(missing?: string) {
  const [argument] = await ask('startup-params')
  const { form, lxuUid } = readStart(argument)
  if (!form.account || !form.pwd) {
    await signInByHand(missing)
    return
  }
  const answer = await loginForIm(form).catch(() => undefined)
  const user = answer?.data
  if (answer?.code !== 200 || user?.code !== 1000) {
    await signInByHand('自动登录失败，请手动登录')
    return
  }
  storage.setText('userAccount', form.account)
  storage.setText('AuthoriZation', user.token)
  if (!user.chooseRole?.length) {
    toast('error', '当前账号没有角色信息')
    return
  }
  void keepDefaultImages()
  await completeSignIn(user, lxuUid, 'cloud-pc')
}

async function signInByHand(reason?: string) {
  if (reason) toast('error', reason)
  await router.push('/login')
}
