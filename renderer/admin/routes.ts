import type { RouteRecordRaw } from 'vue-router'

export const routes: RouteRecordRaw[] = [
  {
    path: '/chat/downloadRecord',
    name: 'downloadRecord',
    component: () => import('./downloads/DownloadRecords.vue'),
    meta: { title: '下载记录', permission: true },
  },
  {
    path: '/chat/help',
    name: 'help',
    component: () => import('./learning/LearningCentre.vue'),
    meta: { title: '我的学习', permission: true },
  },
  {
    path: '/chat/platformTest',
    name: 'platformTest',
    component: () => import('./accounts/AccountQuery.vue'),
    meta: { title: '账号查询', permission: true },
  },
  {
    path: '/chat/labelManage',
    name: 'labelManage',
    component: () => import('./labels/LabelManagement.vue'),
    meta: { title: '标签管理', permission: true },
  },
  {
    path: '/chat/serviceManagement',
    name: 'serviceManagement',
    component: () => import('./services/ServiceManagement.vue'),
    meta: { title: '服务管理', permission: true },
  },
  {
    path: '/chat/brandAuthorization',
    name: 'brandAuthorization',
    component: () => import('./authorisation/BrandAuthorization.vue'),
    meta: { title: '品牌素材授权', permission: true },
  },
  {
    path: '/chat/companyInformation',
    name: 'companyInformation',
    component: () => import('./company/CompanyInformation.vue'),
    meta: { title: '企业信息', permission: true },
  },
  {
    path: '/chat/activityManagement',
    name: 'activityManagement',
    component: () => import('./activities/ActivityManagement.vue'),
    meta: { title: '活动管理', permission: true },
  },
  {
    path: '/chat/productImport',
    name: 'productImport',
    component: () => import('./products/import/ProductImport.vue'),
    meta: { title: '产品导入', permission: true },
  },
  {
    path: '/chat/aiProductLibrary',
    name: 'aiProductLibrary',
    component: () => import('./products/import/ProductImport.vue'),
    meta: { title: 'AI产品库', permission: true },
  },
  {
    path: '/chat/aiProductList',
    name: 'aiProductList',
    component: () => import('./products/library/AIProductLibraryList.vue'),
    meta: { title: 'AI产品列表', permission: true },
  },
  { path: '/chat/system', name: '后台系统', component: () => import('./accounts/BackOffice.vue') },
]
