import { computed, proxyRefs, ref, shallowRef } from 'vue'
import type { PayOnBehalf } from '#contract/records/finance'
import { bus } from '@/core/bus'
import { payload } from '@/core/request'
import { toastOnce } from '@/core/toastOnce'
import { getUserAmountByUserId, queryPayOtherByStaffUid } from '@/services/rechargeApi'
import { useAccount } from '@/session/account'
import { readBalance } from '@/session/balance'

export type Payment = 'enterprise' | 'balance'

/**
 * Whose balance pays: that of the user's company, where it does, else their own. Until that is `known` nothing is paid:
 * nobody shall be charged while the page names another payer.
 */
export function usePayer() {
  const account = useAccount()
  const payment = ref<Payment>('balance')
  const known = ref(false)
  const company = shallowRef<PayOnBehalf | null>(null)
  const companyBalance = ref<number>()
  let asked = 0
  let latest: Payment = 'enterprise'

  /** Of several choices the latest counts, however late the answers to the others come. */
  async function choose(wanted: Payment) {
    const own = ++asked
    latest = wanted
    known.value = false
    const found = wanted === 'enterprise' ? await companyOf().catch(() => undefined) : undefined
    if (own !== asked) return
    if (wanted === 'enterprise') {
      company.value = found?.company ?? null
      companyBalance.value = found?.balance
    }
    payment.value = found ? 'enterprise' : 'balance'
    if (!found) await readBalance()
    if (own === asked) known.value = true
  }
  // While nobody was signed in, no company could be found: what it pays for would be charged to the user.
  bus.on('signedInAgain', () => choose(latest))

  /** The company that pays for the user, with what it has. */
  async function companyOf() {
    const company = await payload(queryPayOtherByStaffUid({ staffUid: account.role?.lxuUid }))
    if (!company) return undefined
    const answer = await payload(getUserAmountByUserId(company.createLxuUid)).catch(() => undefined)
    if (!answer) toastOnce('error', '获取企业余额失败')
    return { company, balance: answer && Number(answer.nowMoney) }
  }

  const balance = computed(() => {
    if (payment.value === 'enterprise') return companyBalance.value
    return account.balance === null ? undefined : Number(account.balance)
  })
  return proxyRefs({ payment, known, company, balance, choose })
}
