/*
 * Maps the mall's paths to its pages, each behind a dynamic import, so that a page's code is
 * loaded when its route is first visited.
 */
import type { RouteRecordRaw } from 'vue-router'

export const routes: RouteRecordRaw[] = [
  {
    path: '/smallShop/index',
    name: 'small_shop',
    component: () => import('./shop/ShopHome.vue'),
    meta: { title: 'small_shop', keepAlive: true, isFull: true },
  },
  {
    path: '/smallShop/smallHome',
    name: 'smallHome',
    component: () => import('./shop/management/HomeManagement.vue'),
  },
  {
    path: '/chat/wholesaleMall',
    name: 'wholesaleMall',
    component: () => import('./wholesale/WholesaleMall.vue'),
    meta: { title: '批发商城', permission: true },
  },
  {
    path: '/chat/servicesMarket',
    name: 'servicesMarket',
    component: () => import('./services/ServicesMarket.vue'),
    meta: { title: '服务市场', permission: true },
  },
  {
    path: '/chat/servicesMarketDetail',
    name: 'servicesMarketDetail',
    component: () => import('./services/ServicePage.vue'),
    meta: { isFull: true },
  },
  {
    path: '/chat/buyMaterial',
    name: 'buyMaterial',
    // `payments.ts` compares the current path with this route's to decide whether the buyer is
    // still on the order's page, so the path has to change in both places.
    component: () => import('./settlement/BuyMaterial.vue'),
    meta: { isFull: true },
  },
  {
    path: '/chat/goodDetail',
    name: 'goodDetail',
    component: () => import('./products/ProductPage.vue'),
    meta: { isFull: true },
  },
]
