import type { RouteRecordRaw } from 'vue-router'
import { notBuilt } from '@/components/states/notBuilt'

export const routes: RouteRecordRaw[] = [
  {
    path: '/chat/orderAudit',
    name: 'orderAudit',
    ...notBuilt('下单评审'),
    meta: { title: '下单评审', permission: true },
  },
  { path: '/chat/myDemand', name: 'myDemand', ...notBuilt('我的需求'), meta: { title: '我的需求', permission: true } },
  {
    path: '/chat/localDemand',
    name: 'localDemand',
    ...notBuilt('本地需求'),
    meta: { title: '本地需求', permission: true },
  },
  {
    path: '/chat/demandDetail',
    name: 'demandDetail',
    ...notBuilt('需求详情'),
    meta: { title: '需求详情', parentPath: '/chat/myDemand' },
  },
  {
    path: '/chat/localDemandDetail',
    name: 'localDemandDetail',
    ...notBuilt('需求详情'),
    meta: { title: '需求详情', parentPath: '/chat/localDemand' },
  },
]
