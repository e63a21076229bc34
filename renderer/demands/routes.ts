/*
 * Maps the addresses of the demand screens to pages that are loaded when they are first visited.
 * Both detail pages get their props from one function that reads the address's query, so an
 * address alone is enough to show a demand. Each detail page also carries a `parentPath` in its
 * meta: the path of the list of its own kind, which has to change together with that list's path.
 */
import type { RouteLocation, RouteRecordRaw } from 'vue-router'

/** Addresses name a demand by what was released in one step, and by what one party is asked for. */
const detailsData = ({ query }: RouteLocation) => ({
  detailsData: { parentDemandId: query.id, childDemandId: query.childDemandId },
})

export const routes: RouteRecordRaw[] = [
  {
    path: '/chat/orderAudit',
    name: 'orderAudit',
    component: () => import('./links/review/OrderAudit.vue'),
    meta: { title: '下单评审', permission: true },
  },
  {
    path: '/chat/myDemand',
    name: 'myDemand',
    component: () => import('./lists/MyDemands.vue'),
    meta: { title: '我的需求', permission: true },
  },
  {
    path: '/chat/localDemand',
    name: 'localDemand',
    component: () => import('./lists/LocalDemands.vue'),
    meta: { title: '本地需求', permission: true },
  },
  {
    path: '/chat/demandDetail',
    name: 'demandDetail',
    component: () => import('./details/DemandDetail.vue'),
    props: detailsData,
    meta: { title: '需求详情', parentPath: '/chat/myDemand' },
  },
  {
    path: '/chat/localDemandDetail',
    name: 'localDemandDetail',
    component: () => import('./details/LocalDemandDetail.vue'),
    props: detailsData,
    meta: { title: '需求详情', parentPath: '/chat/localDemand' },
  },
]
