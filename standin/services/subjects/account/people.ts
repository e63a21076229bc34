import * as v from 'valibot'
import type { FrontRoleInfo } from '#contract/records/account'
import { refuse } from '../../http/answers'
import { get, post } from '../../http/routes'
import { id, maybe, nothing, text } from '../../http/shapes'
import type { World } from '../../world'
import { workMenus } from './menus'
import { allowedPaths, roleKind, roleNames } from './roles'
import { profileOf } from './views'

/** The signed-in user: role, work menu, profile. */
export default function people(world: World) {
  const { users } = world
  const menus = (role: string) => workMenus(allowedPaths(role))
  return [
    post('/api/admin/user/selectRole', v.object({ roleId: id }), ({ me, body }) => {
      if (roleKind(me.role).id !== body.roleId) refuse('当前账号没有该角色', 403)
    }),
    get('/api/front/datahome/getDataHomeMenus', ({ me }) => menus(me.role)),
    post('/api/front/datahome/selectFrontRole', nothing, ({ me }) => menus(me.role)),
    get('/api/front/datahome/findFrontRoleInfo', ({ me }): FrontRoleInfo => {
      return { userRoleCode: me.role, roleName: roleKind(me.role).name }
    }),
    get('/api/front/findUserRoleList', () => roleNames()),
    get('/api/front/datahome/user', ({ me }) => profileOf(world, me)),
    post('/api/front/datahome/user/editName', v.object({ nickname: text, avatar: maybe(text) }), ({ me, body }) => {
      users.change(me, { nickname: body.nickname || refuse('昵称不能为空'), avatar: body.avatar ?? '' })
    }),
    get('/api/front/openCooperation', ({ me }) => void users.change(me, { seekAddressBook: true })),
    get('/api/front/closeCooperation', ({ me }) => void users.change(me, { seekAddressBook: false })),
  ]
}
