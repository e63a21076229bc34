import { defineAsyncComponent } from 'vue'

/** Takes another role of the account during work. */
export const RoleListDialog = defineAsyncComponent(() => import('./roles/RoleListDialog.vue'))
