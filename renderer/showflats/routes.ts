/*
 * Maps three paths to the pages of the show flats. Each page is imported only when its route is
 * visited, which keeps it out of the first load.
 */
import type { RouteRecordRaw } from 'vue-router'

export const routes: RouteRecordRaw[] = [
  {
    path: '/chat/templateroom',
    name: 'templateroom',
    component: () => import('./ShowFlatHub.vue'),
    meta: { title: '楼盘样板间', permission: true },
  },
  {
    path: '/chat/createTempRoom',
    name: 'createTempRoom',
    component: () => import('./CreateFlatPage.vue'),
    meta: { title: '新建数字板房', isFull: true },
  },
  {
    path: '/chat/tempRoomDetail',
    name: 'tempRoomDetail',
    component: () => import('./ShowFlatPage.vue'),
    meta: { title: '楼盘样板间详情', isFull: true },
  },
]
