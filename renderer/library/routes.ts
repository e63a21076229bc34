import type { RouteRecordRaw } from 'vue-router'

export const routes: RouteRecordRaw[] = [
  { path: '/win_window/library', name: 'windowLibrary', component: () => import('./pages/PublicLibrary.vue') },
  {
    path: '/win_window/animationLibrary',
    name: 'animationLibrary',
    component: () => import('./pages/LibraryShell.vue'),
  },
  {
    path: '/chat/library',
    name: 'library',
    component: () => import('./pages/PublicLibrary.vue'),
    meta: { title: '公共库', permission: true, keepAlive: true },
  },
  {
    path: '/chat/enterprise',
    name: 'enterprise',
    component: () => import('./pages/EnterpriseLibrary.vue'),
    meta: { title: '企业库', permission: true, keepAlive: true },
  },
  {
    path: '/chat/myUpdate',
    name: 'myUpdate',
    component: () => import('./publishing/uploads/MyUploads.vue'),
    meta: { title: '我的上传', permission: true },
  },
  {
    path: '/chat/myCollection',
    name: 'myCollection',
    component: () => import('./pages/CollectedThings.vue'),
    meta: { title: '我的收藏', permission: true, keepAlive: true },
  },
  {
    path: '/chat/audit',
    name: 'audit',
    component: () => import('./publishing/audit/AuditPage.vue'),
    meta: { title: '素材审核', permission: true },
  },
  {
    path: '/chat/goodDesign',
    name: 'goodDesign',
    component: () => import('./pages/RecommendedGoods.vue'),
    meta: { title: '优秀设计', permission: true, keepAlive: true },
  },
  // Opened by its name alone: the address leads to the page before.
  { path: '/chat/goodDesign', name: 'plainLibrary', component: () => import('./pages/PlainLibrary.vue') },
  {
    path: '/chat/recommendMaterials',
    name: 'recommendMaterials',
    component: () => import('./pages/RecommendedGoods.vue'),
    meta: { title: '推荐素材', permission: true, keepAlive: true },
  },
  {
    path: '/chat/guangzhouDesign',
    name: 'guangzhouDesign',
    component: () => import('./pages/LibraryShell.vue'),
    props: { from: 'gz' },
    meta: { title: '广州设计周', permission: true, keepAlive: true },
  },
  {
    path: '/chat/myUpload',
    name: 'myUpload',
    component: () => import('./publishing/uploads/UploadSample.vue'),
    meta: { title: '我的上传', permission: true },
  },
  { path: '/chat/storeLogin', name: 'storeLogin', component: () => import('./publishing/uploads/StoreLogin.vue') },
  { path: '/chat/masterCollection', name: 'masterCollection', component: () => import('./pages/MasterCollection.vue') },
  {
    path: '/chat/goodsDetail',
    name: 'goodsDetail',
    component: () => import('./pages/GoodsDetailPage.vue'),
    meta: { isFull: true },
  },
]
