import { askDesktop } from '@/core/desktop/desktop'
import { toast } from '@/core/prompts'
import { speakingAs } from '@/core/request'
import { loginForIm } from '@/services/accountImApi'
import { router } from '@/session/pages/router'
import { beginSignIn, completeSignIn } from '@/session/signIn/signIn'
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
  const signal = beginSignIn()
  const [argument] = await askDesktop('startup-params')
  const { form, lxuUid } = readStart(argument)
  if (!form.account || !form.pwd) {
    await signInByHand(missing)
    return
  }
  const answer = await speakingAs({ headers: {}, signal }, () => loginForIm(form)).catch(() => undefined)
  if (signal.aborted) return
  const user = answer?.data
  if (answer?.code !== 200 || !user || Number(user.code) !== 1000) {
    await signInByHand('自动登录失败，请手动登录')
    return
  }
  if (!user.chooseRole?.length) {
    toast('error', '当前账号没有角色信息')
    return
  }
  void keepDefaultImages(user)
  await completeSignIn({ user, account: form.account }, lxuUid, 'cloud-pc', signal)
}

async function signInByHand(reason?: string) {
  if (reason) toast('error', reason)
  await router.push('/login')
}
