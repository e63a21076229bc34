import type { RouteRecordRaw } from 'vue-router'
import { notBuilt } from '@/components/states/notBuilt'

export const routes: RouteRecordRaw[] = [
  {
    path: '/smallShop/index',
    name: 'small_shop',
    ...notBuilt('小店主页'),
    meta: { title: 'small_shop', keepAlive: true, isFull: true },
  },
  { path: '/smallShop/smallHome', name: 'smallHome', ...notBuilt('小店主页管理') },
  {
    path: '/chat/wholesaleMall',
    name: 'wholesaleMall',
    ...notBuilt('批发商城'),
    meta: { title: '批发商城', permission: true },
  },
  {
    path: '/chat/servicesMarket',
    name: 'servicesMarket',
    ...notBuilt('服务市场'),
    meta: { title: '服务市场', permission: true },
  },
  { path: '/chat/servicesMarketDetail', name: 'servicesMarketDetail', ...notBuilt('服务详情'), meta: { isFull: true } },
  { path: '/chat/buyMaterial', name: 'buyMaterial', ...notBuilt('购买素材'), meta: { isFull: true } },
  { path: '/chat/goodDetail', name: 'goodDetail', ...notBuilt('商品详情'), meta: { isFull: true } },
]
