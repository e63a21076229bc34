import { makeStale } from '@/core/answers'
import { bus } from '@/core/bus'
import { currentSignIn, payload } from '@/core/request'
import { storage } from '@/core/storage'
import { toastOnce } from '@/core/toastOnce'
import { getBalance } from '@/services/rechargeApi'
import { findUserPayTime } from '@/services/seahorseApi'
import { useAccount } from './account'

/** Whose balance the store has, and which of the questions for it was answered last. */
let owner = ''
let answered = 0
let asked = 0

/** Reads anew what the wallet holds; the store's `balance` has it for all who show it. */
export async function readBalance() {
  const { setBalance } = useAccount()
  const own = ++asked
  const signIn = currentSignIn()
  const user = storage.text('lxuUid')
  // Each role has a wallet of its own, and another one may be chosen without a sign-out.
  if (user !== owner) setBalance(null)
  owner = user
  try {
    const { nowMoney } = await payload(getBalance())
    if (own < answered || user !== owner) return
    answered = own
    setBalance(nowMoney ?? null)
  } catch {
    if (!signIn.aborted) toastOnce('error', '获取余额失败')
  }
}

// What was asked for while nobody was signed in isn't known.
bus.on('signedInAgain', readBalance)

/** Money has moved, or may have: reads the balance anew, and the time on rented computers that it pays for. */
export const followPayment = () => Promise.all([readBalance(), makeStale(findUserPayTime)])

/** What the balance lacks for a price, negative when it is more than enough; nothing while it isn't known. */
export function missingFor(price: number) {
  const { balance } = useAccount()
  // In whole cents: the rest of a subtraction would rule out the very amount that is missing.
  return balance === null ? undefined : Math.round(100 * (price - Number(balance))) / 100
}
