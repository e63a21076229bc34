import type { RouteRecordRaw } from 'vue-router'
import { notBuilt } from '@/components/states/notBuilt'

export const routes: RouteRecordRaw[] = [
  { path: '/HMYGame', name: 'HMYGame', ...notBuilt('云浏览') },
  { path: '/HMYGamePC', name: 'HMYGamePC', ...notBuilt('云电脑') },
  {
    path: '/chat/consumption',
    name: 'consumption',
    ...notBuilt('云电脑'),
    meta: { title: '云电脑', permission: true },
  },
]
