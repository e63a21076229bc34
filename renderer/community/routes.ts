import type { RouteRecordRaw } from 'vue-router'
import { notBuilt } from '@/components/states/notBuilt'

export const routes: RouteRecordRaw[] = [
  {
    path: '/chat/authoLibrary',
    name: 'authoLibrary',
    ...notBuilt('品牌库'),
    meta: { title: '品牌库', permission: true, keepAlive: true },
  },
  {
    path: '/chat/circleLibrary',
    name: 'circleLibrary',
    ...notBuilt('商圈社区'),
    meta: { title: '商圈社区', permission: true, keepAlive: true },
  },
  {
    path: '/chat/featuredBrands',
    name: 'featuredBrands',
    ...notBuilt('精选品牌'),
    meta: { title: '精选品牌', permission: true, keepAlive: true },
  },
  {
    path: '/chat/businessNotes',
    name: 'businessNotes',
    ...notBuilt('商圈笔记管理'),
    meta: { title: '商圈笔记管理', permission: true },
  },
  { path: '/chat/noteDetail', name: 'noteDetail', ...notBuilt('笔记详情'), meta: { isFull: true } },
  { path: '/chat/followDetail', name: 'followDetail', ...notBuilt('关注'), meta: { isFull: true } },
  {
    path: '/chat/bandDetail',
    name: 'bandDetail',
    ...notBuilt('品牌详情'),
    meta: { isFull: true, parentPath: '/chat/featuredBrands' },
  },
]
