import * as v from 'valibot'
import { allowed } from '../../http/allowed'
import { get, post } from '../../http/routes'
import { filled, id } from '../../http/shapes'
import type { World } from '../../world'
import type { User } from '../account/records'

/** The phrases that a user keeps for quick answers. */
export default function commonReplies({ replies }: World) {
  const own = (user: User, id: number) =>
    allowed(replies.get(id), { what: '常用语', by: ({ lxuUid }) => lxuUid === user.id })
  return [
    get('/commonreply/list/:lxuUid', ({ me }) => replies.where(({ lxuUid }) => lxuUid === me.id)),
    post('/commonreply/add', v.object({ message: filled }), ({ me, body }) => replies.add({ ...body, lxuUid: me.id })),
    post('/commonreply/update', v.object({ id, message: filled }), ({ me, body }) => {
      replies.change(own(me, body.id), { message: body.message })
    }),
    post('/commonreply/deleteCR', v.object({ id }), ({ me, body }) => replies.remove(own(me, body.id))),
  ]
}
