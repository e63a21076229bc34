import type { RouteRecordRaw } from 'vue-router'
import { notBuiltPage } from '@/components/states/notBuiltYet'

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
    ...notBuiltPage('搜索页'),
    meta: { title: '搜索页', keepAlive: true, isFull: true, addTab: true },
  },
  {
    path: '/chat/imageSearch',
    name: 'imageSearch',
    ...notBuiltPage('以图搜图'),
    meta: { title: '以图搜图', keepAlive: true, isFull: true, addTab: true },
  },
]
