import type { World } from '../../world'
import type { News } from '../platform/telling'
import { flatStates, type ShowFlatRecord } from './records'

const { published, rejected } = flatStates

/** What its designer is told once a show flat has been reviewed. */
export function newsOf({ name, status }: ShowFlatRecord): News {
  const [title, result] =
    status === published
      ? ['样板间审核通过', '审核通过并发布，可在“楼盘样板间”中查看']
      : ['样板间审核未通过', '驳回，请在“楼盘样板间”中修改后再次提审']
  return { type: 3, title, content: `您提交的“${name}”已${result}。`, resourceId: '' }
}

/** Designers have been told of their own show flats, and nobody of any other. */
export function seedNews({ notices, showFlats }: World) {
  for (const notice of notices.where(({ type }) => type === 3)) {
    const theirs = showFlats.where(
      ({ ownerId, status }) => ownerId === notice.userId && (status === published || status === rejected),
    )
    const flat = theirs[notice.id % theirs.length]
    if (flat) notices.change(notice, newsOf(flat))
    else notices.remove(notice)
  }
}
