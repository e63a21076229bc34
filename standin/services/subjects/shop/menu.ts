/*
 * Menu entries for running a shop; `roles` is one string, with several roles parted by spaces.
 */
import type { Menu } from '../account/menus'

export const menu: Menu = {
  管理: [
    { to: '/smallShop/smallHome', name: '小店主页管理', icon: 'Menu-fuwushichang', roles: 'SMALL_ADMIN' },
    {
      to: 'activityManagement',
      name: '活动管理',
      icon: 'Menu-bijiguanli',
      roles: 'SMALL_ADMIN BUSS_DISTRICT_ADMINS AIRGUARD SYSTEM_ADMIN',
    },
  ],
}
