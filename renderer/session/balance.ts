import { toast } from '@/core/prompts'
import { payload } from '@/core/request'
import { getBalance } from '@/services/rechargeApi'
import { useAccount } from './account'

/** Reads anew what the wallet holds; the store's `balance` has it for all who show it. */
export async function readBalance() {
  try {
    const { nowMoney } = await payload(getBalance())
    useAccount().setBalance(nowMoney)
  } catch {
    toast('error', '获取余额失败')
  }
}
