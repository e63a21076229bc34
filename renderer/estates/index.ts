import { defineAsyncComponent } from 'vue'

/** Shows the estate that a project names in a dialog, if it names one. */
export const showEstate = async (houseId?: number | '') => (await import('./detail/showEstate')).showEstate(houseId)

/** Estates as compact rows that lead to their pages. */
export const EstateList = defineAsyncComponent(() => import('./detail/EstateList.vue'))

/** Decides on estates that others have entered: a pane of the personal centre. */
export const BuildingAudit = defineAsyncComponent(() => import('./auditing/AuditPage.vue'))
