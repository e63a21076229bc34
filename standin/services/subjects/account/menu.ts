/*
 * Gives every role but VISITOR the entry for /chat/personal.
 */
import type { Menu } from './menus'
import { members } from './roles'

export const menu: Menu = {
  我的: [{ to: 'personal', name: '个人中心', icon: 'Menu-tongxunlu', roles: members }],
}
