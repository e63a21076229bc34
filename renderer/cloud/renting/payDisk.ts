import type { CloudDisk, DiskPurchase } from '#contract/records/cloud'
import { makeStale } from '@/core/answers'
import { act, orTell } from '@/core/forms/act'
import { lookAfter } from '@/core/forms/lookAfter'
import { toast } from '@/core/prompts'
import { currentSignIn, payload } from '@/core/request'
import { storage } from '@/core/storage'
import { countDiskMoney, expansionDisk, getDiskSizeAndValidityPeriod } from '@/services/seahorseApi'
import { followPayment } from '@/session/balance'
import { payOnce } from '@/session/payments'

interface Shown {
  price: number
  disk: CloudDisk
}

/** Buys more time or room for the user's own disk, at the price that they have read: one at a time. */
export const payDisk = (type: 'renew' | 'expand', purchase: DiskPurchase, shown: Shown) =>
  payOnce('disk', () => payOnce(`disk ${type}`, () => pay(purchase, shown)))

async function pay(purchase: DiskPurchase, shown: Shown) {
  const reads = [payload(countDiskMoney(purchase)), payload(getDiskSizeAndValidityPeriod())] as const
  const [price, disk] = (await orTell(Promise.all(reads))) ?? []
  const isPaid = Boolean(disk && checkShown({ price: price!, disk }, shown) && (await buy(purchase, disk)))
  const reading = Promise.all([followPayment(), makeStale(countDiskMoney, getDiskSizeAndValidityPeriod)])
  if (!isPaid) await reading
  return isPaid
}

/** In another window the disk may have been enlarged, which makes more time dearer, or been paid for already. */
function checkShown({ price, disk }: Shown, shown: Shown) {
  const user = storage.text('lxuUid')
  if (price !== shown.price) {
    toast('error', '价格已变更，请核对后重新支付')
    return false
  }
  // Of a payment without an answer nobody has heard yet, also where the new date is shown.
  if (isSame(disk, unanswered(user) ?? shown.disk)) return true
  remember(user, undefined)
  toast('error', '到期时间已变更，请核对后重新支付')
  return false
}

/** A disk that has been paid for lasts longer, or is larger. */
const isSame = (disk: CloudDisk, before: CloudDisk) =>
  disk.diskSize === before.diskSize && disk.diskValidityPeriod === before.diskValidityPeriod

async function buy(purchase: DiskPurchase, before: CloudDisk) {
  const user = storage.text('lxuUid')
  const signIn = currentSignIn()
  async function look() {
    // Who has taken another role has another disk.
    if (user !== storage.text('lxuUid')) return undefined
    return isSame(await payload(getDiskSizeAndValidityPeriod()), before) ? undefined : { code: 200 }
  }
  const unknown = '没有收到支付结果，请先查看余额和到期时间'
  const attempt = { mayBeDone: Boolean(unanswered(user)) }
  function payment() {
    // The window may be gone before an answer comes.
    remember(user, before)
    return lookAfter(expansionDisk(purchase), { look, unknown })
  }
  const answer = await act(payment, { done: '支付成功', failed: '支付失败', attempt })
  // Who has signed out hasn't heard it, either.
  if (!attempt.mayBeDone && !signIn.aborted) remember(user, undefined)
  return Boolean(answer)
}

const unanswered = (user: string) => storage.record('unansweredDisks')?.[user]
const remember = (user: string, before?: CloudDisk) =>
  storage.setRecord('unansweredDisks', { ...storage.record('unansweredDisks'), [user]: before })
