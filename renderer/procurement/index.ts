import { defineAsyncComponent } from 'vue'
import type { Project } from '#contract/records/project'
import { notBuiltYet } from '@/components/states/notBuiltYet'

/** The order links of a project, and what was ordered through them. */
export const OrderRecords = notBuiltYet<{ projectDetail: Pick<Project, 'id'>; isService?: boolean }>('订单记录')

/**
 * Follows an export that the services run, and saves its file. Stands in a screen while there is one, until it says
 * `close`.
 */
export const ExportPanel = defineAsyncComponent(() => import('./ExportPanel.vue'))
