/*
 * Maps the paths of three chat pages to their components and titles; each component is a function
 * around a dynamic import, so a page's code is loaded only when its route is visited.
 */
import type { RouteRecordRaw } from 'vue-router'

export const routes: RouteRecordRaw[] = [
  {
    path: '/chat/aiFindGoods',
    name: 'aiFindGoods',
    component: () => import('./finding/FindingPage.vue'),
    meta: { title: 'AI找货', permission: true },
  },
  {
    path: '/chat/procurementDemand',
    name: 'procurementDemand',
    component: () => import('./quoting/QuotingPage.vue'),
    meta: { title: '找货需求', permission: true, parentPath: '/chat/procurementDemand' },
  },
  {
    path: '/chat/animatedService',
    name: 'animatedService',
    component: () => import('./services/AnimatedService.vue'),
    meta: { title: '绘境服务' },
  },
]
