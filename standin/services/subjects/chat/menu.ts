/*
 * Lists the chat subject's entries in the menu: messages for the roles in `members`, contacts for
 * the roles spelled out here.
 */
import type { Menu } from '../account/menus'
import { members } from '../account/roles'

export const menu: Menu = {
  沟通: [
    { to: 'message', name: '消息', icon: 'Menu-01xiaoxi', roles: members },
    {
      to: 'contacts',
      name: '通讯录',
      icon: 'Menu-tongxunlu',
      roles:
        'DESIGNER DESIGNER_ADMIN INDIVIDUAL_MEMBER CLIENT_MANAGER CLOUD_ASSI CLOUD_ADMIN SHIZHUANG_GUWEN SMALL_ADMIN BUSS_DISTRICT_ADMINS AIRGUARD SUPPLIER_ADMIN PROCURE_ADMIN SYSTEM_ADMIN',
    },
  ],
}
