import type { NoticeMessage } from '#contract/records/platform'
import { allowed } from '../../http/allowed'
import { get, put } from '../../http/routes'
import { nothing } from '../../http/shapes'
import { timeText } from '../../times'
import type { World } from '../../world'

const [unread, read] = [0, 1] as const

export type News = Pick<NoticeMessage, 'type' | 'title' | 'content' | 'resourceId'>

/** Leaves a notice with each of them. */
export function tell({ notices }: World, readers: number[], news: News) {
  for (const userId of readers) notices.add({ ...news, userId, status: unread, createTime: timeText() })
}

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
      const notice = allowed(notices.get(call.id()), { what: '消息', by: ({ userId }) => userId === call.me.id })
      notices.change(notice, { status: read })
    }),
    get('/api/front/message/readBatch/:lxuUid', ({ me }) => {
      for (const notice of notices.where(({ userId, status }) => userId === me.id && status !== read)) {
        notices.change(notice, { status: read })
      }
    }),
  ]
}
