/*
 * Checks that a house is named, reads its estate behind a veil, and opens the dialog only if that
 * read gave something.
 */
import { openDialog } from '@/components/dialogs/openDialog'
import { answerOf } from '@/core/answers'
import { orTell } from '@/core/forms/act'
import { toast } from '@/core/prompts'
import { queryClient } from '@/core/queryClient'
import { underVeil } from '@/core/underVeil'
import { queryHouseDetail } from '@/services/forCodReqApi'
import EstateDialog from './EstateDialog.vue'

/** Shows the estate that a project names, if it names one. */
export async function showEstate(houseId?: number | '') {
  // 0 and the empty text of an unfilled field end here too, before anything is asked of the
  // services.
  if (!houseId) {
    toast('warning', '请选择楼盘')
    return
  }
  const estate = answerOf(queryHouseDetail, { id: houseId })
  const isThere = await orTell(underVeil('加载中...', () => queryClient.fetchQuery(estate)))
  if (isThere) await openDialog(EstateDialog, { houseId })
}
