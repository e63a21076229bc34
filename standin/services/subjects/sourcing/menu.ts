/*
 * Lists the menu entries for finding goods, in two groups. The roles of an entry stand in one text
 * with spaces between them: the first entry has three, the others one.
 */
import type { Menu } from '../account/menus'

export const menu: Menu = {
  市场: [
    { to: 'aiFindGoods', name: 'AI找货', icon: 'Menu-tuijiansucai', roles: 'DESIGNER SMALL_ADMIN PROCURE_ADMIN' },
    { to: 'procurementDemand', name: '找货需求', icon: 'Menu-wodedingdan', roles: 'SUPPLIER_ADMIN' },
  ],
  管理: [
    { to: 'productImport', name: '产品导入', icon: 'Menu-wodeshangchuan', roles: 'SUPPLIER_ADMIN' },
    { to: 'aiProductLibrary', name: 'AI产品库', icon: 'Menu-sucaijiaoyiguanli', roles: 'SUPPLIER_ADMIN' },
    { to: 'aiProductList', name: 'AI产品列表', icon: 'Menu-sucaijiaoyiguanli', roles: 'SUPPLIER_ADMIN' },
  ],
}
