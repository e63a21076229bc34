import type { RouteRecordRaw } from 'vue-router'
import { notBuiltPage } from '@/components/states/notBuiltYet'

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
    ...notBuiltPage('找货需求'),
    meta: { title: '找货需求', permission: true, parentPath: '/chat/procurementDemand' },
  },
  {
    path: '/chat/animatedService',
    name: 'animatedService',
    component: () => import('./services/AnimatedService.vue'),
    meta: { title: '绘境服务' },
  },
]
