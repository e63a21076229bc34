import { defineStore } from 'pinia'
import { ref } from 'vue'
import type { UserProfile } from '#contract/records/account'
import { currentSignIn, payload } from '@/core/request'
import { CalledOff } from '@/core/response'
import { storage } from '@/core/storage'
import { serviceField } from './serviceField'
import { storedField } from './storedField'

/** Whoever signs out while the operations are on their way has nothing left to ask. */
async function arrived<T>(operations: Promise<T>) {
  const signIn = currentSignIn()
  const loaded = await operations
  if (signIn.aborted) throw new CalledOff()
  return loaded
}

/** Before the sign-in nothing is asked: the operations come with the first question. */
const ask = {
  user: async () => payload((await arrived(import('@/services/accountImApi'))).getUser(storage.text('lxuUid'))),
  profile: async () => payload((await arrived(import('@/services/dataHomeApi'))).dataHomeUser()),
  role: async () => payload((await arrived(import('@/services/buyerMallApi'))).findFrontRoleInfo()),
}

/** Who is signed in, and as which role of the account. */
export const useAccount = defineStore('account', () => {
  /** The answer to the sign-in; `desc` is the code of the chosen role. */
  const user = storedField('user')
  const role = storedField('role')
  /** The user as chat partners see them. */
  const userInfo = storedField('userInfo')
  /** What the front services call the role. */
  const roleInfo = storedField('roleInfo')
  const profile = serviceField<UserProfile | undefined>(undefined)
  /** What the wallet holds, `null` until that is known; with its decimals it is a text. */
  const balance = serviceField<number | string | null>(null)
  /** The application runs on a rented cloud PC. */
  const isYunLogin = ref(false)

  const getUserInfo = async () => void (userInfo.value = await ask.user())
  /** For who can't do without them: what couldn't be had at the start is asked for again. */
  async function ownRecord() {
    if (!userInfo.value) await getUserInfo()
    return userInfo.value!
  }
  async function roleRecord() {
    if (!roleInfo.value) await getRoleInfo()
    return roleInfo.value!
  }
  const getProfile = () => profile.ask(ask.profile)
  const getRoleInfo = async () => void (roleInfo.value = await ask.role())

  return {
    user,
    role,
    userInfo,
    roleInfo,
    userInfoLxu: profile.field,
    balance: balance.field,
    isYunLogin,
    setBalance: balance.set,
    setYunLogin: (onCloudPc: boolean) => void (isYunLogin.value = onCloudPc),
    getUserInfo,
    ownRecord,
    roleRecord,
    getProfile,
    getRoleInfo,
  }
})
