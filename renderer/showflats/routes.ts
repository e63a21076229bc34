import type { RouteRecordRaw } from 'vue-router'
import { notBuiltPage } from '@/components/states/notBuiltYet'

export const routes: RouteRecordRaw[] = [
  {
    path: '/chat/templateroom',
    name: 'templateroom',
    ...notBuiltPage('楼盘样板间'),
    meta: { title: '楼盘样板间', permission: true },
  },
  {
    path: '/chat/createTempRoom',
    name: 'createTempRoom',
    ...notBuiltPage('新建数字板房'),
    meta: { title: '新建数字板房', isFull: true },
  },
  {
    path: '/chat/tempRoomDetail',
    name: 'tempRoomDetail',
    component: () => import('./ShowFlatPage.vue'),
    meta: { title: '楼盘样板间详情', isFull: true },
  },
]
