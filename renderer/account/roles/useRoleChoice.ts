import { computed, ref } from 'vue'
import type { LoginUser, Role } from '#contract/records/account'
import { GameDialogNew } from '@/cloud'
import { openDialog } from '@/components/dialogs/openDialog'
import { toast } from '@/core/prompts'
import { storage } from '@/core/storage'
import { useAccount } from '@/session/account'
import { rightsOf } from '@/session/role'
import { completeSignIn } from '@/session/signIn'
import { keepDefaultImages } from '../keepDefaultImages'

/** The choice of a role, after a sign-in or, `switching`, during work. */
export function useRoleChoice(user: LoginUser, switching: boolean) {
  const account = useAccount()
  const roleList = user.chooseRole ?? []
  const { lastLoginUid, defaultLoginUid } = storage.record('loginCache')?.[storage.text('userAccount')] ?? {}
  const find = (uid: Role['lxuUid'] | '' | undefined) => roleList.find(({ lxuUid }) => lxuUid === uid)

  const lxuUid = ref<number>()
  const btnLoading = ref(false)
  /** The role may open a cloud PC from here; on a cloud PC there is no need to. */
  const offersCloudPc = computed(() => !switching && !account.isYunLogin && rightsOf(find(lxuUid.value)).mayUseCloudPc)

  /** True when the user works in the role now. */
  async function loginIM() {
    if (btnLoading.value || !lxuUid.value) return false
    btnLoading.value = true
    try {
      return await completeSignIn(user, lxuUid.value, switching ? 'switch' : 'sign-in')
    } finally {
      btnLoading.value = false
    }
  }

  /** Proposes a role. A default role, or an account without any, needs no choice. */
  async function propose() {
    if (!user.chooseRole) toast('error', '没有获取到用户角色信息')
    else if (switching) lxuUid.value = Number(storage.text('lxuUid'))
    else if (defaultLoginUid) {
      lxuUid.value = find(Number(defaultLoginUid))?.lxuUid
      await loginIM()
    } else {
      void keepDefaultImages()
      lxuUid.value = (find(lastLoginUid) ?? roleList[0])?.lxuUid ?? user.lxuUid
      if (!roleList.length) await loginIM()
    }
  }

  /** The cloud PC signs in by itself, as who is stored here. */
  async function computerLogin() {
    const role = find(lxuUid.value)
    if (!role) return
    storage.setText('lxuUid', role.lxuUid)
    account.role = role
    await openDialog(GameDialogNew)
  }

  return { roleList, lastLoginUid, lxuUid, btnLoading, offersCloudPc, propose, loginIM, computerLogin }
}
