import { defineAsyncComponent } from 'vue'

/** The order links of a project, and what was ordered through them. */
export const OrderRecords = defineAsyncComponent(() => import('./services/OrderRecords.vue'))

/**
 * Follows an export that the services run, and saves its file. Stands in a screen while there is one, until it says
 * `close`.
 */
export const ExportPanel = defineAsyncComponent(() => import('./ExportPanel.vue'))
