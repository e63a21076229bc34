import type { RouteRecordRaw } from 'vue-router'
import { notBuilt } from '@/components/states/notBuilt'

export const routes: RouteRecordRaw[] = [
  { path: '/win_window/library', name: 'windowLibrary', ...notBuilt('公共库') },
  { path: '/win_window/animationLibrary', name: 'animationLibrary', ...notBuilt('动画库') },
  {
    path: '/chat/library',
    name: 'library',
    ...notBuilt('公共库'),
    meta: { title: '公共库', permission: true, keepAlive: true },
  },
  {
    path: '/chat/enterprise',
    name: 'enterprise',
    ...notBuilt('企业库'),
    meta: { title: '企业库', permission: true, keepAlive: true },
  },
  { path: '/chat/myUpdate', name: 'myUpdate', ...notBuilt('我的上传'), meta: { title: '我的上传', permission: true } },
  {
    path: '/chat/myCollection',
    name: 'myCollection',
    ...notBuilt('我的收藏'),
    meta: { title: '我的收藏', permission: true, keepAlive: true },
  },
  { path: '/chat/audit', name: 'audit', ...notBuilt('素材审核'), meta: { title: '素材审核', permission: true } },
  {
    path: '/chat/goodDesign',
    name: 'goodDesign',
    ...notBuilt('优秀设计'),
    meta: { title: '优秀设计', permission: true, keepAlive: true },
  },
  {
    path: '/chat/recommendMaterials',
    name: 'recommendMaterials',
    ...notBuilt('推荐素材'),
    meta: { title: '推荐素材', permission: true, keepAlive: true },
  },
  {
    path: '/chat/guangzhouDesign',
    name: 'guangzhouDesign',
    ...notBuilt('广州设计周'),
    meta: { title: '广州设计周', permission: true, keepAlive: true },
  },
  { path: '/chat/myUpload', name: 'myUpload', ...notBuilt('我的上传'), meta: { title: '我的上传', permission: true } },
  { path: '/chat/storeLogin', name: 'storeLogin', ...notBuilt('店铺登录') },
  { path: '/chat/masterCollection', name: 'masterCollection', ...notBuilt('大师收集') },
  { path: '/chat/goodsDetail', name: 'goodsDetail', ...notBuilt('素材详情'), meta: { isFull: true } },
]
