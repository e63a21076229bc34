/*
 * Declares the route of the loading screen, whose component is imported only when the route is
 * visited.
 */
import type { RouteRecordRaw } from 'vue-router'

export const routes: RouteRecordRaw[] = [
  {
    path: '/chat/loading',
    name: 'loading',
    component: () => import('./menus/MenuLoading.vue'),
    meta: { title: 'loading', permission: true, isFull: true },
  },
]
