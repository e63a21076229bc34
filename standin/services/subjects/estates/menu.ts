/*
 * Lists the menu entries for estates and operating accounts, each with its roles in one string
 * separated by spaces; the entry for property companies also names a type of organisation.
 */
import type { Menu } from '../account/menus'

export const menu: Menu = {
  楼盘: [
    {
      to: 'estatetManagement',
      name: '楼盘管理',
      icon: 'Menu-loupanguanli',
      roles: 'BUSS_DISTRICT_ADMINS SYSTEM_ADMIN',
    },
    { to: 'buildingManage', name: '楼盘审核', icon: 'Menu-loupanguanli', roles: 'SYSTEM_ADMIN' },
    {
      to: 'propertyOperate',
      name: '楼盘运营',
      icon: 'Menu-loupanguanli',
      roles: 'PROCURE_ADMIN',
      orgs: ['PROPERTYCOMPANY'],
    },
    {
      to: 'operationNum',
      name: '运营号',
      icon: 'Menu-yunyinghao',
      roles: 'BUSS_DISTRICT_ADMINS AIRGUARD SYSTEM_ADMIN',
    },
  ],
}
