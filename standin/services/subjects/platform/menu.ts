/*
 * Declares this subject's entries in the menu, grouped under their headings; each entry names its
 * target and icon, and the roles it is for as codes in one text, separated by spaces.
 */
import type { Menu } from '../account/menus'
import { members } from '../account/roles'

export const menu: Menu = {
  管理: [
    {
      to: 'companyInformation',
      name: '企业信息',
      icon: 'Menu-tongxunlu',
      roles: 'DESIGNER_ADMIN SMALL_ADMIN BUSS_DISTRICT_ADMINS SUPPLIER_ADMIN PROCURE_ADMIN',
    },
    { to: 'labelManage', name: '标签管理', icon: 'Menu-bijiguanli', roles: 'SUPPLIER_ADMIN' },
    { to: 'platformTest', name: '账号查询', icon: 'Menu-tongxunlu', roles: 'SYSTEM_ADMIN' },
    { to: 'system', name: '后台系统', icon: 'Menu-bijiguanli', roles: 'SYSTEM_ADMIN' },
  ],
  学习: [{ to: 'help', name: '我的学习', icon: 'Menu-xuexizhongxin', roles: members, tagIdList: '1204' }],
}
