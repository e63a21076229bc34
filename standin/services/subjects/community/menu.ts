import type { Menu } from '../account/menus'

export const menu: Menu = {
  楼盘: [
    {
      to: 'businessNotes',
      name: '笔记管理',
      icon: 'Menu-bijiguanli',
      roles: 'SMALL_ADMIN BUSS_DISTRICT_ADMINS AIRGUARD',
    },
  ],
}
