import { openDialog } from '@/components/dialogs/openDialog'
import { answerOf } from '@/core/answers'
import { toast } from '@/core/prompts'
import { queryClient } from '@/core/queryClient'
import { underVeil } from '@/core/underVeil'
import { queryHouseDetail } from '@/services/forCodReqApi'
import EstateDialog from './EstateDialog.vue'

/** Shows the estate that a project names, if it names one. */
export async function showEstate(houseId?: number | '') {
  if (!houseId) {
    toast('warning', '请选择楼盘')
    return
  }
  const estate = answerOf(queryHouseDetail, { id: houseId })
  // Why it can't be read has been told, and there is nothing to open.
  const isThere = await underVeil('加载中...', () => queryClient.fetchQuery(estate)).catch(() => undefined)
  if (isThere) await openDialog(EstateDialog, { houseId })
}
