/*
 * Takes a show flat through its review. Submitting adds a waiting review and marks the flat as
 * under review; a decision closes that review, publishes or rejects the flat and tells its owner.
 * A rejected flat can be submitted again, which adds a new review beside the old one. Review and
 * flat hold separate states, so each step has to change both.
 */
import * as v from 'valibot'
import type { ShowFlatReview } from '#contract/records/project'
import { allowed } from '../../http/allowed'
import { found } from '../../http/answers'
import { post } from '../../http/routes'
import { id, maybe, text } from '../../http/shapes'
import { timeText } from '../../times'
import type { World } from '../../world'
import type { User } from '../account/records'
import { tell } from '../platform/telling'
import { isOwner, matches } from '../projects/owned'
import { newsOf } from './news'
import { flatStates, type ShowFlatRecord } from './records'
import { showFlatView } from './views'

const base = '/codesign/project/modeRoomReview'
const what = '数字板房'
const { designing, underReview, published, rejected } = flatStates
/** How a review has ended, if it has. */
const [waiting, refused, passed] = [0, 1, 2] as const

/** Show flats are published once the organisation of their designer has passed them. */
export default function flatReviews(world: World) {
  const { showFlats, reviews, users } = world
  const flatOf = (id: number) => found(showFlats.get(id), what)
  const change = (flat: ShowFlatRecord, status: number) => showFlats.change(flat, { status, updateTime: timeText() })

  const mayReview = ({ role }: User) => role === 'DESIGNER_ADMIN'
  const reviewersOf = (orgId?: number) => users.where((user) => mayReview(user) && user.orgId === orgId)

  /** Reviewers look after the designers of their own organisation, and of shops, where nobody does. */
  const isReviewer = (me: User, flat: ShowFlatRecord) => {
    // Read from the owner at each call, so a flat that gets an owner elsewhere also gets other
    // reviewers.
    const orgId = users.get(flat.ownerId)?.orgId
    return mayReview(me) && (me.orgId === orgId || !reviewersOf(orgId).length)
  }

  function decide(me: User, id: number, outcome: Pick<ShowFlatReview, 'status' | 'remark'>) {
    // A review is decided once: afterwards its status is no longer waiting, which rules out a
    // second decision.
    const review = allowed(reviews.get(id), {
      what: '审核记录',
      by: ({ modeRoomId }) => isReviewer(me, flatOf(modeRoomId)),
      from: [waiting],
    })
    const flat = flatOf(review.modeRoomId)
    reviews.change(review, { ...outcome, auditTime: timeText() })
    // `newsOf` picks its words by the state of the flat, so it needs the record as changed here.
    const decided = change(flat, outcome.status === passed ? published : rejected)
    tell(world, [flat.ownerId], newsOf(decided))
  }

  return [
    post(`${base}/submitReview`, v.object({ modelRoomProductId: id }), ({ me, body }) => {
      // A flat already under review is turned away, which keeps this route from adding a second
      // waiting review for it.
      const submitted = { what, by: isOwner(me), from: [designing, rejected] as number[] }
      const flat = allowed(showFlats.get(body.modelRoomProductId), submitted)
      reviews.add({ modeRoomId: flat.id, status: waiting, createTime: timeText() })
      change(flat, underReview)
    }),
    post(`${base}/reviewPass`, v.object({ id }), ({ me, body }) => decide(me, body.id, { status: passed })),
    post(`${base}/reviewNotPass`, v.object({ id, remark: maybe(text) }), ({ me, body }) =>
      decide(me, body.id, { status: refused, remark: body.remark ?? '' }),
    ),
    post(`${base}/findReviewRecordPage`, v.looseObject({ code: maybe(text), status: maybe(id) }), (call) => {
      const { code, status } = call.body
      const rows = reviews.where((review) => {
        // Reviews whose flat no longer exists drop out here, so `flatOf` finds one for each row
        // shown below. Without a status in the request, those still waiting are listed.
        const flat = showFlats.get(review.modeRoomId)
        return Boolean(
          flat && isReviewer(call.me, flat) && review.status === (status ?? waiting) && matches(flat, code ?? ''),
        )
      })
      return call.page(rows.toReversed(), (review): ShowFlatReview => {
        const { name, houseName = '', houseTypeName, code } = showFlatView(world, flatOf(review.modeRoomId))
        return { ...review, modeRoomName: name, houseName, houseTypeName: houseTypeName ?? '', code }
      })
    }),
  ]
}
