/*
 * Maps the addresses of the cloud pages to components that are imported only when their route is
 * visited; of these, the usage records alone carry `permission`.
 */
import type { RouteRecordRaw } from 'vue-router'

export const routes: RouteRecordRaw[] = [
  {
    path: '/HMYGame',
    name: 'HMYGame',
    component: () => import('./stream/BrowseWindow.vue'),
    meta: { title: '云浏览' },
  },
  {
    path: '/HMYGamePC',
    name: 'HMYGamePC',
    component: () => import('./stream/CloudPcWindow.vue'),
    meta: { title: '云电脑' },
  },
  {
    path: '/chat/consumption',
    name: 'consumption',
    component: () => import('./usage/UsageRecords.vue'),
    meta: { title: '云电脑', permission: true },
  },
]
