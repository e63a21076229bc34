import type { RouteRecordRaw } from 'vue-router'
import { notBuilt } from '@/components/states/notBuilt'

export const routes: RouteRecordRaw[] = [
  {
    path: '/home/home',
    name: 'home',
    component: () => import('./HomePage.vue'),
    meta: { title: 'home', isFull: true },
  },
  {
    path: '/chat/keywordSearch',
    name: 'keywordSearch',
    ...notBuilt('搜索页'),
    meta: { title: '搜索页', keepAlive: true, isFull: true, addTab: true },
  },
  {
    path: '/chat/imageSearch',
    name: 'imageSearch',
    ...notBuilt('以图搜图'),
    meta: { title: '以图搜图', keepAlive: true, isFull: true, addTab: true },
  },
]
