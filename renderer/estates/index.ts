import { defineAsyncComponent } from 'vue'
import { openDialog } from '@/components/dialogs/openDialog'
import { notBuiltYet } from '@/components/states/notBuiltYet'
import { toast } from '@/core/prompts'

/** An estate, to be looked at or edited. */
export const EditHouse = notBuiltYet<{ houseId: number; readonly?: boolean }>('楼盘详情')

/** Shows the estate that a project names, if it names one. */
export function showEstate(houseId?: number | '') {
  if (houseId) void openDialog(EditHouse, { houseId, readonly: true })
  else toast('warning', '请选择楼盘')
}

/** Estates as compact rows that lead to their pages. */
export const EstateList = defineAsyncComponent(() => import('./EstateList.vue'))

/** Decides on estates that others have entered: a pane of the personal centre. */
export const BuildingAudit = notBuiltYet<object>('楼盘审核')
