import type { RouteRecordRaw } from 'vue-router'
import { notBuilt } from '@/components/states/notBuilt'

export const routes: RouteRecordRaw[] = [
  {
    path: '/chat/templateroom',
    name: 'templateroom',
    ...notBuilt('楼盘样板间'),
    meta: { title: '楼盘样板间', permission: true },
  },
  {
    path: '/chat/createTempRoom',
    name: 'createTempRoom',
    ...notBuilt('新建数字板房'),
    meta: { title: '新建数字板房', isFull: true },
  },
  {
    path: '/chat/tempRoomDetail',
    name: 'tempRoomDetail',
    ...notBuilt('楼盘样板间详情'),
    meta: { title: '楼盘样板间详情', isFull: true },
  },
]
