import type { RouteRecordRaw } from 'vue-router'
import { notBuiltPage } from '@/components/states/notBuiltYet'

export const routes: RouteRecordRaw[] = [
  {
    path: '/chat/ProjecPlaza',
    name: 'ProjecPlaza',
    ...notBuiltPage('项目广场'),
    meta: { title: '项目广场', permission: true },
  },
  {
    path: '/chat/project',
    name: 'project',
    ...notBuiltPage('我的项目'),
    meta: { title: '我的项目', permission: true },
  },
  {
    path: '/chat/participant',
    name: 'participant',
    component: () => import('./lists/JoinedProjects.vue'),
    meta: { title: '参与项目', permission: true },
  },
  {
    path: '/chat/designProject',
    name: 'designProject',
    component: () => import('./lists/OwnProjects.vue'),
    meta: { title: '我的项目-新', permission: true },
  },
  {
    path: '/chat/deliveryProject',
    name: 'deliveryProject',
    component: () => import('./lists/DeliveryProjects.vue'),
    meta: { title: '交付项目', permission: true },
  },
  {
    path: '/chat/myclient',
    name: 'myclient',
    component: () => import('./lists/JoinedProjects.vue'),
    meta: { title: '我的客户', permission: true },
  },
  {
    path: '/chat/project-join',
    name: 'project-join',
    ...notBuiltPage('参与项目'),
    meta: { title: '参与项目', permission: true },
  },
  {
    path: '/chat/myProject',
    name: 'myProject',
    ...notBuiltPage('我的项目'),
    meta: { title: '我的项目', permission: true },
  },
  { path: '/chat/projectPlaza', name: 'projectPlaza', component: { render: () => 'Project Plaza' } },
  { path: '/chat/materialJoin', name: 'materialJoin', ...notBuiltPage('项目物料') },
  { path: '/chat/material', name: 'material', ...notBuiltPage('项目物料') },
  { path: '/chat/projectList', name: '项目列表', ...notBuiltPage('项目列表') },
]
