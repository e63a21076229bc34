import { defineAsyncComponent } from 'vue'
import { notBuiltYet } from '@/components/states/notBuiltYet'

/** An estate, to be looked at or edited. */
export const EditHouse = notBuiltYet<{ houseId: number; readonly?: boolean }>('楼盘详情')

/** Estates as compact rows that lead to their pages. */
export const EstateList = defineAsyncComponent(() => import('./EstateList.vue'))

/** Decides on estates that others have entered: a pane of the personal centre. */
export const BuildingAudit = notBuiltYet<object>('楼盘审核')
