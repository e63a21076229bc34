/*
 * Declares the menu entries under 资产, with the roles that get each of them.
 */
import type { Menu } from '../account/menus'
import { members, selling } from '../account/roles'

/**
 * Several roles stand in one text, parted by spaces. They say who is shown an entry, not what a
 * call may do: the routes check that themselves, as `only` does for invoices. A role added here
 * may therefore need a change there too.
 */
export const menu: Menu = {
  资产: [
    { to: 'personalWallet', name: '我的钱包', icon: 'Menu-wodeqianbao', roles: members },
    { to: 'personalIncome', name: '素材收益', icon: 'Menu-shuzizichanshouyi', roles: selling },
    {
      to: 'goodsIncome',
      name: '好物收益',
      icon: 'Menu-shuzizichanshouyi',
      roles: 'DESIGNER SHIZHUANG_GUWEN SMALL_ADMIN',
    },
    { to: 'personalOrder', name: '素材订单', icon: 'Menu-wodedingdan', roles: members },
    { to: 'personalPurchased', name: '已购素材', icon: 'Menu-yigousucai', roles: members },
    {
      // Only the platform decides on invoices.
      to: 'personalInvoice?audioPermission=false',
      name: '我的发票',
      icon: 'Menu-wodedingdan',
      roles: 'DESIGNER DESIGNER_ADMIN INDIVIDUAL_MEMBER SMALL_ADMIN SUPPLIER_ADMIN',
    },
    { to: 'personalWithdraw', name: '数字资产佣金', icon: 'Menu-shuzizichanshouyi', roles: 'SYSTEM_ADMIN' },
    { to: 'personalInvoiceAudit', name: '数字资产发票', icon: 'Menu-wodedingdan', roles: 'SYSTEM_ADMIN' },
    { to: 'personalBalance', name: '平台结余', icon: 'Menu-pingtaijieyu', roles: 'SYSTEM_ADMIN' },
  ],
}
