import type { SessionBill } from '#contract/records/cloud'
import { openDialog } from '@/components/dialogs/openDialog'
import { onCloudChannelMessage } from '@/core/desktop/cloudChannel'
import { getSettlementInfo } from '@/services/seahorseApi'
import { followPayment } from '@/session/balance'

const pace = 1000
const patience = 5000

let stop = () => {}

/** After a cloud PC that this window opened was quit, its bill is shown, if it is ready within seconds. */
export const settleCloudSessions = () =>
  onCloudChannelMessage(({ data }) => {
    if (typeof data === 'object' && data.type === 'cloud-game-close' && data.cid) settle(data.cid)
  })

function settle(cid: string) {
  stop()
  let settled = false
  const ask = async () => {
    const bill = await getSettlementInfo({ cid }).catch(() => undefined)
    // Answers may come later than the next question.
    if (settled || bill?.code !== 200 || !bill.data) return
    stop()
    void followPayment()
    await show(bill.data)
  }
  const asking = setInterval(ask, pace)
  // What is under way by then may still bring the bill.
  const end = setTimeout(() => clearInterval(asking), patience)
  stop = () => {
    settled = true
    clearInterval(asking)
    clearTimeout(end)
  }
}

async function show(bill: SessionBill) {
  const { default: SettlementDialog } = await import('./SettlementDialog.vue')
  await openDialog(SettlementDialog, bill)
}
