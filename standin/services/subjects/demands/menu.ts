/*
 * Lists the demand pages that a menu offers under one heading, each with its target, its icon and
 * a string of role names separated by spaces.
 */
import type { Menu } from '../account/menus'

export const menu: Menu = {
  市场: [
    {
      to: 'myDemand',
      name: '我的需求',
      icon: 'Menu-wodedingdan',
      roles: 'DESIGNER INDIVIDUAL_MEMBER SHIZHUANG_GUWEN SMALL_ADMIN PROCURE_ADMIN',
    },
    { to: 'localDemand', name: '本地需求', icon: 'Menu-wodedingdan', roles: 'DESIGNER SMALL_ADMIN PROCURE_ADMIN' },
    { to: 'orderAudit', name: '下单评审', icon: 'Menu-wodedingdan', roles: 'SHIZHUANG_GUWEN SMALL_ADMIN' },
    { to: 'animatedService', name: '绘境服务', icon: 'Menu-fuwushichang', roles: 'DESIGNER SMALL_ADMIN' },
  ],
}
