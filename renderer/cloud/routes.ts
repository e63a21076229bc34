import type { RouteRecordRaw } from 'vue-router'
import { notBuiltPage } from '@/components/states/notBuiltYet'

export const routes: RouteRecordRaw[] = [
  { path: '/HMYGame', name: 'HMYGame', ...notBuiltPage('云浏览') },
  { path: '/HMYGamePC', name: 'HMYGamePC', ...notBuiltPage('云电脑') },
  {
    path: '/chat/consumption',
    name: 'consumption',
    ...notBuiltPage('云电脑'),
    meta: { title: '云电脑', permission: true },
  },
]
