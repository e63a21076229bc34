import type { RouteRecordRaw } from 'vue-router'
import { notBuiltPage } from '@/components/states/notBuiltYet'

export const routes: RouteRecordRaw[] = [
  {
    path: '/chat/orderAudit',
    name: 'orderAudit',
    ...notBuiltPage('下单评审'),
    meta: { title: '下单评审', permission: true },
  },
  {
    path: '/chat/myDemand',
    name: 'myDemand',
    component: () => import('./lists/MyDemands.vue'),
    meta: { title: '我的需求', permission: true },
  },
  {
    path: '/chat/localDemand',
    name: 'localDemand',
    component: () => import('./lists/LocalDemands.vue'),
    meta: { title: '本地需求', permission: true },
  },
  {
    path: '/chat/demandDetail',
    name: 'demandDetail',
    ...notBuiltPage('需求详情'),
    meta: { title: '需求详情', parentPath: '/chat/myDemand' },
  },
  {
    path: '/chat/localDemandDetail',
    name: 'localDemandDetail',
    ...notBuiltPage('需求详情'),
    meta: { title: '需求详情', parentPath: '/chat/localDemand' },
  },
]
