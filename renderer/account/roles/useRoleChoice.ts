import { computed, onScopeDispose, ref } from 'vue'
import { GameDialogNew } from '@/cloud'
import { openDialog } from '@/components/dialogs/openDialog'
import { toast } from '@/core/prompts'
import { storage } from '@/core/storage'
import { sameId } from '@/core/values/ids'
import { useAccount } from '@/session/account'
import { rightsOf } from '@/session/role'
import { type Admitted, beginSignIn, completeSignIn, storeForRentedComputer } from '@/session/signIn/signIn'
import { keepDefaultImages } from '../keepDefaultImages'

/** The choice of a role, after a sign-in or, `switching`, during work. */
export function useRoleChoice(admitted: Admitted, switching: boolean) {
  const { user, account } = admitted
  const roleList = user.chooseRole ?? []
  const { lastLoginUid, defaultLoginUid } = storage.record('loginCache')?.[account] ?? {}
  const find = (uid?: number | string) => roleList.find(({ lxuUid }) => sameId(lxuUid, uid))

  const lxuUid = ref<number>()
  const btnLoading = ref(false)
  const store = useAccount()
  /** The role may open a cloud PC from here; on a cloud PC there is no need to. */
  const offersCloudPc = computed(() => !switching && !store.isYunLogin && rightsOf(find(lxuUid.value)).mayUseCloudPc)

  /** A choice that was closed is given up. */
  const left = new AbortController()
  onScopeDispose(() => left.abort())

  /** True when the user works in the role now. */
  async function loginIM() {
    if (btnLoading.value || !lxuUid.value) return false
    btnLoading.value = true
    try {
      const signal = AbortSignal.any([beginSignIn(), left.signal])
      return await completeSignIn(admitted, lxuUid.value, switching ? 'switch' : 'sign-in', signal)
    } finally {
      btnLoading.value = false
    }
  }

  /** Proposes a role. A default role, or an account without any, needs no choice. */
  async function propose() {
    if (!user.chooseRole) toast('error', '没有获取到用户角色信息')
    else if (switching) lxuUid.value = find(storage.text('lxuUid'))?.lxuUid
    else if (defaultLoginUid) {
      lxuUid.value = find(defaultLoginUid)?.lxuUid
      await loginIM()
    } else {
      void keepDefaultImages(user)
      lxuUid.value = (find(lastLoginUid) ?? roleList[0])?.lxuUid ?? user.lxuUid
      if (!roleList.length) await loginIM()
    }
  }

  async function computerLogin() {
    const role = find(lxuUid.value)
    if (!role) return
    storeForRentedComputer(admitted, role)
    await openDialog(GameDialogNew)
  }

  return { roleList, lastLoginUid, lxuUid, btnLoading, offersCloudPc, propose, loginIM, computerLogin }
}
