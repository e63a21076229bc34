import type { RouteRecordRaw } from 'vue-router'
import { notBuilt } from '@/components/states/notBuilt'

export const routes: RouteRecordRaw[] = [
  {
    path: '/chat/aiFindGoods',
    name: 'aiFindGoods',
    ...notBuilt('AI找货'),
    meta: { title: 'AI找货', permission: true },
  },
  {
    path: '/chat/procurementDemand',
    name: 'procurementDemand',
    ...notBuilt('找货需求'),
    meta: { title: '找货需求', permission: true, parentPath: '/chat/procurementDemand' },
  },
  { path: '/chat/animatedService', name: 'animatedService', ...notBuilt('绘境服务'), meta: { title: '绘境服务' } },
]
