import type { RouteRecordRaw } from 'vue-router'

export const routes: RouteRecordRaw[] = [
  {
    path: '/chat/ProjecPlaza',
    name: 'ProjecPlaza',
    component: () => import('./overview/ProjectPlaza.vue'),
    meta: { title: '项目广场', permission: true },
  },
  {
    path: '/chat/project',
    name: 'project',
    component: () => import('./workspace/Workspace.vue'),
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
    component: () => import('./workspace/Workspace.vue'),
    meta: { title: '参与项目', permission: true },
  },
  {
    path: '/chat/myProject',
    name: 'myProject',
    component: () => import('./workspace/Workspace.vue'),
    meta: { title: '我的项目', permission: true },
  },
  { path: '/chat/projectPlaza', name: 'projectPlaza', component: { render: () => 'Project Plaza' } },
  { path: '/chat/materialJoin', name: 'materialJoin', component: () => import('./workspace/MaterialProjects.vue') },
  { path: '/chat/material', name: 'material', component: () => import('./workspace/MaterialProjects.vue') },
  { path: '/chat/projectList', name: '项目列表', component: () => import('./overview/ProjectOverview.vue') },
]
