import { defineAsyncComponent } from 'vue'
import type { RouteRecordRaw } from 'vue-router'

/** The screens before a sign-in. */
export const entrances: RouteRecordRaw[] = [
  { path: '/login', name: 'homeLogin', component: () => import('./signIn/SignInPage.vue'), meta: { title: '登录' } },
  { path: '/yun-login', name: 'yunLogin', component: () => import('./cloudSignIn/CloudSignInPage.vue') },
  {
    path: '/register',
    name: 'register',
    component: () => import('./RegisterPlaceholder.vue'),
    meta: { title: '注册' },
  },
]

/** Takes another role of the account during work. */
export const RoleListDialog = defineAsyncComponent(() => import('./roles/RoleListDialog.vue'))

/** What stands behind the request to sign in, until the sign-in page does. */
export const SignInFrame = defineAsyncComponent(() => import('./signIn/SignInFrame.vue'))

/** The same over work that waits for its user. */
export const SignInAgain = defineAsyncComponent(() => import('./signIn/SignInAgain.vue'))

/** Signs in by what a cloud PC was started with. */
export const signInFromStart = async () => (await import('./cloudSignIn/signInFromStart')).signInFromStart()
