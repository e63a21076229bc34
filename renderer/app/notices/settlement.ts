import { openDialog } from '@/components/dialogs/openDialog'
import { getSettlementInfo } from '@/services/seahorseApi'

const triesPerSession = 5
const second = () => new Promise((resolve) => setTimeout(resolve, 1000))

/** After a cloud PC that this window opened was quit, its bill is shown, if it is ready within seconds. */
export function settleCloudSessions() {
  let latest = ''

  async function settle(cid: string) {
    latest = cid
    for (let tries = 0; tries < triesPerSession; tries++) {
      await second()
      if (latest !== cid) return
      const bill = await getSettlementInfo({ cid }).catch(() => undefined)
      if (bill?.code === 200 && bill.data) {
        await show(bill.data)
        return
      }
    }
  }

  new BroadcastChannel('yun-game-channel').addEventListener('message', ({ data }) => {
    if (data.type === 'cloud-game-close' && data.cid) void settle(data.cid)
  })
}

async function show(bill: { uesTime: string; costMoney: number }) {
  const { default: SettlementDialog } = await import('./SettlementDialog.vue')
  await openDialog(SettlementDialog, bill)
}
