/*
 * Searches users by name, phone or id, and shows single profiles by id, once for callers under the
 * usual sign-in rules and once through an open route. All answers share one view, which adds the
 * real name to the profile.
 */
import * as v from 'valibot'
import { found } from '../../http/answers'
import { get, open, post } from '../../http/routes'
import { maybe, text } from '../../http/shapes'
import type { World } from '../../world'
import { mentions } from '../../words'
import type { User } from './records'
import { profileOf } from './views'

/** Finding other users of the platform. */
export default function directory(world: World) {
  const { users, accounts } = world
  const view = (user: User) => ({ ...profileOf(world, user), realName: user.realName })
  return [
    post('/api/front/user/allUserByPhoneOrName', v.looseObject({ nameOrPhone: maybe(text) }), (call) => {
      const words = call.body.nameOrPhone ?? ''
      // An id has to match whole: 4001 finds that user, 400 does not by this test. One person
      // appears once per matching role.
      const rows = users.where(
        (user) => mentions(words, user.realName, accounts.get(user.accountId)?.phone) || String(user.id) === words,
      )
      return call.page(rows, view)
    }),
    get('/api/front/common/:lxuUid', (call) => view(found(users.get(call.id('lxuUid')), '用户'))),
    ...open(get('/api/front/forCodReq/lxuUid/:lxuUid', (call) => view(found(users.get(call.id('lxuUid')), '用户')))),
  ]
}
