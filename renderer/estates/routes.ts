import type { RouteRecordRaw } from 'vue-router'
import { notBuilt } from '@/components/states/notBuilt'

export const routes: RouteRecordRaw[] = [
  {
    path: '/chat/buildingManage',
    name: 'buildingManage',
    ...notBuilt('楼盘审核'),
    meta: { title: '楼盘审核', permission: true },
  },
  {
    path: '/chat/estatetManagement',
    name: 'estatetManagement',
    ...notBuilt('楼盘管理'),
    meta: { title: '楼盘管理', permission: true },
  },
  {
    path: '/chat/operationNum',
    name: 'operationNum',
    ...notBuilt('运营号'),
    meta: { title: '运营号', permission: true },
  },
  { path: '/chat/propertyOperate', name: 'propertyOperate', ...notBuilt('楼盘运营') },
  { path: '/chat/houseDetail', name: 'houseDetail', ...notBuilt('楼盘详情'), meta: { isFull: true } },
]
