/*
 * Serves the signed-in user's role, work menu and profile, and lets them edit their name and
 * picture or switch their address book flag. The menu depends on both the role and the type of the
 * user's organisation, so both menu routes go through menuOf.
 */
import * as v from 'valibot'
import type { FrontRoleInfo } from '#contract/records/account'
import { refuse } from '../../http/answers'
import { get, post } from '../../http/routes'
import { id, maybe, nothing, text } from '../../http/shapes'
import type { World } from '../../world'
import { workMenu } from './menus'
import type { User } from './records'
import { roleKind, roleNames } from './roles'
import { profileOf } from './views'

/** The signed-in user: role, work menu, profile. */
export default function people(world: World) {
  const { users, orgs } = world
  const menuOf = ({ role, orgId }: User) => workMenu(role, orgs.get(orgId ?? 0)?.type)
  return [
    post('/api/admin/user/selectRole', v.object({ roleId: id }), ({ me, body }) => {
      // Switches nothing: it only confirms that the requested role is the one already signed in.
      if (roleKind(me.role).id !== body.roleId) refuse('当前账号没有该角色', 403)
    }),
    get('/api/front/datahome/getDataHomeMenus', ({ me }) => menuOf(me)),
    post('/api/front/datahome/selectFrontRole', nothing, ({ me }) => menuOf(me)),
    get('/api/front/datahome/findFrontRoleInfo', ({ me }): FrontRoleInfo => {
      return { userRoleCode: me.role, roleName: roleKind(me.role).name }
    }),
    get('/api/front/findUserRoleList', () => roleNames()),
    get('/api/front/datahome/user', ({ me }) => profileOf(world, me)),
    post('/api/front/datahome/user/editName', v.object({ nickname: text, avatar: maybe(text) }), ({ me, body }) => {
      // An empty nickname is refused before change is called, so nothing is written. A missing
      // avatar is stored as an empty string, which clears the old picture.
      users.change(me, { nickname: body.nickname || refuse('昵称不能为空'), avatar: body.avatar ?? '' })
    }),
    get('/api/front/openCooperation', ({ me }) => void users.change(me, { seekAddressBook: true })),
    get('/api/front/closeCooperation', ({ me }) => void users.change(me, { seekAddressBook: false })),
  ]
}
