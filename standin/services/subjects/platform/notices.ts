import { found } from '../../http/answers'
import { get, put } from '../../http/routes'
import { nothing } from '../../http/shapes'
import type { World } from '../../world'

const read = 1

/** What the platform tells a user. */
export default function notices({ notices }: World) {
  return [
    get('/api/front/message/page', (call) => {
      const { status } = call.query
      const rows = notices.where(
        (notice) => notice.userId === call.me.id && (!status || notice.status === Number(status)),
      )
      return call.page(rows.toReversed())
    }),
    put('/api/front/message/read/:id', nothing, (call) => {
      const notice = notices.find(({ id, userId }) => id === call.id() && userId === call.me.id)
      notices.change(found(notice, '消息'), { status: read })
    }),
    get('/api/front/message/readBatch/:lxuUid', ({ me }) => {
      for (const notice of notices.where(({ userId, status }) => userId === me.id && status !== read)) {
        notices.change(notice, { status: read })
      }
    }),
  ]
}
