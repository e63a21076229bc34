/*
 * Puts the consumption page under assets, for the roles in `members`.
 */
import type { Menu } from '../account/menus'
import { members } from '../account/roles'

export const menu: Menu = {
  资产: [{ to: 'consumption', name: '云电脑', icon: 'Menu-wodeqianbao', roles: members }],
}
