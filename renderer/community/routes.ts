import type { RouteRecordRaw } from 'vue-router'
import { useAccount } from '@/session/account'

export const routes: RouteRecordRaw[] = [
  {
    path: '/chat/authoLibrary',
    name: 'authoLibrary',
    component: () => import('./brands/BrandLibrary.vue'),
    meta: { title: '品牌库', permission: true, keepAlive: true },
  },
  {
    path: '/chat/circleLibrary',
    name: 'circleLibrary',
    component: () => import('./circle/CircleLibrary.vue'),
    meta: { title: '商圈社区', permission: true, keepAlive: true },
  },
  {
    path: '/chat/featuredBrands',
    name: 'featuredBrands',
    component: () => import('./brands/FeaturedBrands.vue'),
    meta: { title: '精选品牌', permission: true, keepAlive: true },
  },
  // Opened by its name alone: the address leads to the page before.
  { path: '/chat/featuredBrands', name: 'brands', component: () => import('./brands/ShowroomList.vue') },
  {
    path: '/chat/businessNotes',
    name: 'businessNotes',
    component: () => import('./writing/NotesPage.vue'),
    // What the page offers hangs on it. Without it the page says so by having no tabs.
    beforeEnter: () =>
      useAccount()
        .roleRecord()
        .then(
          () => true,
          () => true,
        ),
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
  // A brand stands among the others: whoever comes by this address finds it there.
  { path: '/chat/bandDetail', name: 'bandDetail', redirect: ({ query }) => ({ path: '/chat/featuredBrands', query }) },
]
