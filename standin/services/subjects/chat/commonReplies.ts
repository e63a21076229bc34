/*
 * Lets users list, add, change and delete their own quick replies. The caller's id decides whose
 * phrases are listed and stored, and changes and deletions pass an ownership check first.
 */
import * as v from 'valibot'
import { allowed } from '../../http/allowed'
import { refuse } from '../../http/answers'
import { get, post } from '../../http/routes'
import { id, text } from '../../http/shapes'
import type { World } from '../../world'
import type { User } from '../account/records'

/** The phrases that a user keeps for quick answers. */
export default function commonReplies({ replies }: World) {
  const own = (user: User, id: number) =>
    allowed(replies.get(id), { what: '常用语', by: ({ lxuUid }) => lxuUid === user.id })
  // Adding and changing both pass through here, so an empty phrase is never stored.
  const words = (message: string) => message || refuse('请输入常用语')
  return [
    get('/commonreply/list/:lxuUid', ({ me }) => replies.where(({ lxuUid }) => lxuUid === me.id)),
    post('/commonreply/add', v.object({ message: text }), ({ me, body }) =>
      replies.add({ message: words(body.message), lxuUid: me.id }),
    ),
    post('/commonreply/update', v.object({ id, message: text }), ({ me, body }) => {
      // Ownership is checked before the text, as arguments are evaluated from left to right.
      replies.change(own(me, body.id), { message: words(body.message) })
    }),
    post('/commonreply/deleteCR', v.object({ id }), ({ me, body }) => replies.remove(own(me, body.id))),
  ]
}
