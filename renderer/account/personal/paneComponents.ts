import { type Component, defineAsyncComponent, h } from 'vue'
import { DownloadRecords } from '@/admin'
import { BuildingAudit } from '@/estates'
import { Balance, GoodsIncome, Income, Invoices, Orders, Purchased, Wallet, Withdrawals } from '@/finance'
import { BrowsedGoods, CollectedGoods, MyUploads } from '@/library'

const blank = () => h('div')

/** Everything that the personal centre can show, by its path. What its menu offers stands in PersonalPage.vue. */
export const panes: Record<string, Component> = {
  about: defineAsyncComponent(() => import('./AboutPane.vue')),
  attachment: DownloadRecords,
  balance: Balance,
  browse: BrowsedGoods,
  buildingManage: BuildingAudit,
  collection: CollectedGoods,
  contribute: blank,
  download: () => h('h3', '===下载记录==='),
  goodsIncome: GoodsIncome,
  income: Income,
  myInvoice: Invoices,
  mySale: blank,
  mySetting: defineAsyncComponent(() => import('./settings/SettingsPane.vue')),
  myUpdate: MyUploads,
  order: Orders,
  protocol: defineAsyncComponent(() => import('./AgreementsPane.vue')),
  purchased: Purchased,
  wallet: Wallet,
  withdraw: Withdrawals,
}
