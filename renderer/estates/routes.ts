/*
 * Maps the addresses of the estate screens to pages that are loaded when they are first visited.
 * Paths and names are spelled as navigation has to spell them, `estatetManagement` included.
 */
import type { RouteRecordRaw } from 'vue-router'

export const routes: RouteRecordRaw[] = [
  {
    path: '/chat/buildingManage',
    name: 'buildingManage',
    // The index offers this same page as the pane `BuildingAudit`, so a change to it shows in both
    // places.
    component: () => import('./auditing/AuditPage.vue'),
    meta: { title: '楼盘审核', permission: true },
  },
  {
    path: '/chat/estatetManagement',
    name: 'estatetManagement',
    component: () => import('./managing/ManagementPage.vue'),
    meta: { title: '楼盘管理', permission: true },
  },
  {
    path: '/chat/operationNum',
    name: 'operationNum',
    component: () => import('./accounts/AccountsPage.vue'),
    meta: { title: '运营号', permission: true },
  },
  {
    path: '/chat/propertyOperate',
    name: 'propertyOperate',
    component: () => import('./operating/OperatingPage.vue'),
  },
  {
    path: '/chat/houseDetail',
    name: 'houseDetail',
    component: () => import('./detail/HousePage.vue'),
    meta: { isFull: true },
  },
]
