/*
 * Places the mall's pages under two menu headings and names the roles for them, as words parted by
 * spaces in one string.
 */
import type { Menu } from '../account/menus'

/**
 * Shared by both market entries; a space must follow it where further roles are appended.
 */
const buying = 'DESIGNER INDIVIDUAL_MEMBER SMALL_ADMIN'

export const menu: Menu = {
  市场: [
    {
      to: 'wholesaleMall',
      name: '批发商城',
      icon: 'Menu-sucaijiaoyiguanli',
      roles: `${buying} SHIZHUANG_GUWEN PROCURE_ADMIN`,
    },
    { to: 'servicesMarket', name: '服务市场', icon: 'Menu-fuwushichang', roles: `${buying} USERS` },
  ],
  管理: [
    {
      to: 'serviceManagement',
      name: '服务管理',
      icon: 'Menu-fuwushichang',
      roles: 'SUPPLIER_ADMIN DESIGNER_ADMIN SMALL_ADMIN SYSTEM_ADMIN',
    },
    { to: 'brandAuthorization', name: '品牌素材授权', icon: 'Menu-pinpaiku', roles: 'SUPPLIER_ADMIN' },
  ],
}
