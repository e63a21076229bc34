import type { RouteRecordRaw } from 'vue-router'
import { notBuiltPage } from '@/components/states/notBuiltYet'

export const routes: RouteRecordRaw[] = [
  {
    path: '/chat/authoLibrary',
    name: 'authoLibrary',
    ...notBuiltPage('品牌库'),
    meta: { title: '品牌库', permission: true, keepAlive: true },
  },
  {
    path: '/chat/circleLibrary',
    name: 'circleLibrary',
    ...notBuiltPage('商圈社区'),
    meta: { title: '商圈社区', permission: true, keepAlive: true },
  },
  {
    path: '/chat/featuredBrands',
    name: 'featuredBrands',
    ...notBuiltPage('精选品牌'),
    meta: { title: '精选品牌', permission: true, keepAlive: true },
  },
  {
    path: '/chat/businessNotes',
    name: 'businessNotes',
    ...notBuiltPage('商圈笔记管理'),
    meta: { title: '商圈笔记管理', permission: true },
  },
  {
    path: '/chat/noteDetail',
    name: 'noteDetail',
    component: () => import('./notes/NotePage.vue'),
    meta: { isFull: true },
  },
  {
    path: '/chat/followDetail',
    name: 'followDetail',
    component: () => import('./notes/ProfilePage.vue'),
    meta: { isFull: true },
  },
  {
    path: '/chat/bandDetail',
    name: 'bandDetail',
    ...notBuiltPage('品牌详情'),
    meta: { isFull: true, parentPath: '/chat/featuredBrands' },
  },
]
