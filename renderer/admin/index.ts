import { defineAsyncComponent } from 'vue'

/** The attachments that the user has downloaded. */
export const DownloadRecords = defineAsyncComponent(() => import('./downloads/DownloadRecords.vue'))
