/*
 * Lists the notices of the user who asks, and marks them as read one at a time or all at once.
 */
import { allowed } from '../../http/allowed'
import { get, put } from '../../http/routes'
import { nothing } from '../../http/shapes'
import type { World } from '../../world'
import { answerDemands } from '../demands/quotes/suppliers'
import { read } from './telling'

/** What the platform tells a user. */
export default function notices(world: World) {
  const { notices } = world
  return [
    get('/api/front/message/page', (call) => {
      // Comes before the notices are read, so that whatever it adds to them is already in this
      // answer.
      answerDemands(world)
      const { status } = call.query
      const rows = notices.where(
        (notice) => notice.userId === call.me.id && (!status || notice.status === Number(status)),
      )
      return call.page(rows.toReversed())
    }),
    put('/api/front/message/read/:id', nothing, (call) => {
      const notice = allowed(notices.get(call.id()), { what: '消息', by: ({ userId }) => userId === call.me.id })
      notices.change(notice, { status: read })
    }),
    get('/api/front/message/readBatch/:lxuUid', ({ me }) => {
      // The id in the path plays no part: the user who asks decides. Notices already read are left
      // alone, so repeating the call changes nothing.
      for (const notice of notices.where(({ userId, status }) => userId === me.id && status !== read)) {
        notices.change(notice, { status: read })
      }
    }),
  ]
}
