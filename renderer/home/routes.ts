/*
 * Declares the home page and the two search pages, each loaded on its first visit. `usePicture`
 * compares the route's name with imageSearch, so the two must change together.
 */
import type { RouteRecordRaw } from 'vue-router'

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
    component: () => import('./keyword/KeywordSearch.vue'),
    meta: { title: '搜索页', keepAlive: true, isFull: true, addTab: true },
  },
  {
    path: '/chat/imageSearch',
    name: 'imageSearch',
    component: () => import('./picture/ImageSearch.vue'),
    meta: { title: '以图搜图', keepAlive: true, isFull: true, addTab: true },
  },
]
