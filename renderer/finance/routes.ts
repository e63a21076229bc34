/*
 * Maps the addresses of the finance screens to pages that are loaded when they are first visited.
 * Some pages serve two addresses, and no route here passes props, so only the route itself, with
 * its path, name and meta, tells the uses apart. Most of these pages are also offered as panes by
 * the index, so a change to one shows there too.
 */
import type { RouteRecordRaw } from 'vue-router'

export const routes: RouteRecordRaw[] = [
  {
    path: '/chat/personalIncome',
    name: 'personalIncome',
    // The only route here with `keepAlive`.
    component: () => import('./income/IncomePage.vue'),
    meta: { title: '素材收益', permission: true, keepAlive: true },
  },
  {
    path: '/chat/goodsIncome',
    name: 'goodsIncome',
    component: () => import('./goodsIncome/GoodsIncomePage.vue'),
    meta: { title: '好物收益', permission: true },
  },
  {
    path: '/chat/personalOrder',
    name: 'personalOrder',
    component: () => import('./orders/MaterialOrders.vue'),
    meta: { title: '素材订单', permission: true },
  },
  {
    path: '/chat/myPersonalOrder',
    name: 'myPersonalOrder',
    // Same page as `personalOrder`, under another title and without `permission` in its meta.
    component: () => import('./orders/MaterialOrders.vue'),
    meta: { title: '数字资产订单' },
  },
  {
    path: '/chat/personalPurchased',
    name: 'personalPurchased',
    component: () => import('./purchased/PurchasedPage.vue'),
    meta: { title: '已购素材', permission: true },
  },
  {
    path: '/chat/personalWallet',
    name: 'personalWallet',
    component: () => import('./wallet/WalletPage.vue'),
    meta: { title: '我的钱包', permission: true },
  },
  {
    path: '/chat/personalWithdraw',
    name: 'personalWithdraw',
    component: () => import('./withdrawals/WithdrawalsPage.vue'),
    meta: { title: '数字资产佣金', permission: true },
  },
  {
    path: '/chat/personalBalance',
    name: 'personalBalance',
    component: () => import('./income/PlatformBalance.vue'),
    meta: { title: '平台结余', permission: true },
  },
  {
    path: '/chat/personalInvoiceAudit',
    name: 'personalInvoiceAudit',
    component: () => import('./invoices/InvoicesPage.vue'),
    meta: { title: '数字资产发票', permission: true },
  },
  {
    path: '/chat/personalInvoice',
    name: 'personalInvoice',
    // Same page as `personalInvoiceAudit`; this route carries `addTab` in place of `permission`.
    component: () => import('./invoices/InvoicesPage.vue'),
    meta: { title: '我的发票', addTab: true },
  },
  { path: '/chat/bill', name: 'bill', component: () => import('./bill/BillPage.vue') },
  { path: '/chat/bill_detail', name: 'bill_detail', component: () => import('./bill/BillDetail.vue') },
]
