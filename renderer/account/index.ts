import { defineAsyncComponent } from 'vue'

/** Takes another role of the account during work. */
export const RoleListDialog = defineAsyncComponent(() => import('./roles/RoleListDialog.vue'))

/** What stands behind the request to sign in, until the sign-in page does. */
export const SignInFrame = defineAsyncComponent(() => import('./signIn/SignInFrame.vue'))

/** Signs in by what a cloud PC was started with. */
export const signInFromStart = async () => (await import('./cloudSignIn/signInFromStart')).signInFromStart()
