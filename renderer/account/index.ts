import { defineAsyncComponent } from 'vue'

/** Takes another role of the account during work. */
export const RoleListDialog = defineAsyncComponent(() => import('./roles/RoleListDialog.vue'))

/** Signs in by what a cloud PC was started with. */
export const signInFromStart = async () => (await import('./cloudSignIn/signInFromStart')).signInFromStart()
