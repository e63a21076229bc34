import { makeStale } from '@/core/answers'
import { act, orTell } from '@/core/forms/act'
import { lookAfter } from '@/core/forms/lookAfter'
import { toast } from '@/core/prompts'
import { payload } from '@/core/response'
import { storage } from '@/core/storage'
import { assetListByPage, getUserProjectGroup, queryIsAssetByGoodsSkuId } from '@/services/buyerMallApi'
import {
  cancelPreOrder,
  getBillPageList,
  getPlacePreOrderTime,
  getPreOrderBuSn,
  placePreOrderBySn,
} from '@/services/rechargeApi'
import { useAccount } from '@/session/account'
import { followPayment } from '@/session/balance'
import { openInner } from '@/session/pages/innerPages'
import { leaveFreely } from '@/session/pages/leaving'
import { router } from '@/session/pages/router'
import { useTabs } from '@/session/pages/tabs'
import { isPaidYet, payOnce } from '@/session/payments'

interface Payment {
  /** What the user has read that it costs. */
  amount: number
  /** From the balance of the company that pays for them, instead of their own. */
  payOnBehalf: boolean
}

export const payOrder = (preOrderSn: string, how: Payment) => payOnce(preOrderSn, () => pay(preOrderSn, how))

/** Some of its materials may have been withdrawn, or bought for the same project, since the page was read. */
async function costsNow(preOrderSn: string, amount: number) {
  const order = await orTell(payload(getPreOrderBuSn({ preOrderSn })))
  if (order && Number(order.amount) === amount) return true
  if (order) toast('error', '订单金额已变更，请核对后重新支付')
  await makeStale(getPreOrderBuSn)
  return false
}

async function pay(preOrderSn: string, { amount, payOnBehalf }: Payment) {
  if (!(await costsNow(preOrderSn, amount))) return false
  const { role } = useAccount()
  const as = [role?.role, role?.orgId].join()
  const answer = await act(() =>
    lookAfter(placePreOrderBySn({ preOrderSn, payOnBehalf }, as, storage.text('AuthoriZation'))),
  )
  // Also without an answer: the money may have gone all the same, and the order tells.
  void followPayment()
  if (!answer) {
    await makeStale(getPreOrderBuSn)
    return false
  }
  toast('success', answer.message ?? '')
  void makeStale(assetListByPage, queryIsAssetByGoodsSkuId, getUserProjectGroup, getBillPageList)
  // Whoever has gone on to something else stays there.
  const { path, query } = router.currentRoute.value
  const isShown = path === '/chat/buyMaterial' && query.preOrderSn === preOrderSn
  closeTab(preOrderSn)
  if (isShown)
    await leaveFreely(() => openInner('personalPurchased', { success: true, projectId: answer.result ?? answer.data! }))
  return true
}

/** The next order takes over the tab of the one before: it stays for that one. */
function closeTab(preOrderSn: string) {
  const tabs = useTabs()
  const index = tabs.tabs.findIndex((tab) => tab.type === 'library' && tab.query.routeParams.preOrderSn === preOrderSn)
  if (index >= 0) tabs.deleteTab(index)
}

const hasTab = () => useTabs().tabs.some(({ path }) => path === 'buyMaterial')

/** The page has gone. Without its tab nobody will pay the order any more, unless that is what is just happening. */
export async function giveUp(preOrderSn: string | undefined, user: string) {
  const isLost = () => !hasTab() && Boolean(storage.text('accessToken')) && storage.text('lxuUid') === user
  if (!isLost()) return
  if (!preOrderSn) {
    toast('error', '订单不存在')
    return
  }
  if (await isPaidYet(preOrderSn)) return
  // Paid in another window, or by a call whose answer was lost, it has no time left.
  const timeLeft = await payload(getPlacePreOrderTime({ preOrderSn })).catch(() => 0)
  if (!timeLeft || !isLost()) return
  const answer = await cancelPreOrder({ preOrderSn }).catch(() => undefined)
  if (answer?.code === 200) toast('warning', '订单已取消支付')
}
