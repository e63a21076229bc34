import { defineAsyncComponent } from 'vue'

/**
 * Tops up the balance, by no face value below `minRecharge`. Answers once it is paid and the balance in the store is the
 * new one.
 */
export const RechargeDialog = defineAsyncComponent(() => import('./recharge/RechargeDialog.vue'))

/** What that dialog shows, for a screen that has room for it. */
export const Recharge = defineAsyncComponent(() => import('./recharge/Recharge.vue'))

/** An order of the platform's shop in full. */
export const GoodsOrderDetail = defineAsyncComponent(() => import('./orders/GoodsOrderDetail.vue'))

/** What users have earned, bought and paid, each a pane of the personal centre. */
export const Balance = defineAsyncComponent(() => import('./income/PlatformBalance.vue'))
export const GoodsIncome = defineAsyncComponent(() => import('./goodsIncome/GoodsIncomePage.vue'))
export const Income = defineAsyncComponent(() => import('./income/IncomePage.vue'))
export const Invoices = defineAsyncComponent(() => import('./invoices/InvoicesPage.vue'))
export const Orders = defineAsyncComponent(() => import('./orders/MaterialOrders.vue'))
export const Purchased = defineAsyncComponent(() => import('./purchased/PurchasedPage.vue'))
export const Wallet = defineAsyncComponent(() => import('./wallet/WalletPage.vue'))
export const Withdrawals = defineAsyncComponent(() => import('./withdrawals/WithdrawalsPage.vue'))
