/*
 * Lists and edits the accounts that present estates, within the circle of the caller. What such a
 * profile shows lies in two records: the operator holds the person's fields, the estate its name
 * and the two card images. view joins them, and an edit splits them again, so both directions must
 * agree on the names of the cards.
 */
import * as v from 'valibot'
import type { OperationProfile } from '#contract/records/estate'
import { allowed } from '../../http/allowed'
import { get, post } from '../../http/routes'
import { filled, id, none, number, text } from '../../http/shapes'
import { timeText } from '../../times'
import type { World } from '../../world'
import type { User } from '../account/records'
import { circleOf } from './circle'
import type { Operator } from './records'

const form = v.object({
  uid: id,
  realName: filled,
  avatar: text,
  mark: text,
  sex: v.pipe(number, v.picklist([1, 2, 3])),
  backgroundUrl: text,
  cardUrl: text,
  cardCoverUrl: text,
  province: text,
  city: text,
  cityId: none(id),
  status: v.boolean(),
})

/** Accounts that present the estates of a business circle. */
export default function operatorsOfEstates(world: World) {
  const { operators, estates } = world
  // Relies on each operator's housesId naming an estate that exists; without it both the listing
  // and the check of rights would fail.
  const estateOf = ({ housesId }: Operator) => estates.get(housesId)!
  /** Whoever belongs to no circle looks after them all, for the platform. */
  function isTheirs(me: User) {
    // Worked out once for the caller, so that the returned test can run over many operators.
    const circle = circleOf(world, me)
    return (operator: Operator) =>
      ['BUSS_DISTRICT_ADMINS', 'AIRGUARD', 'SYSTEM_ADMIN'].includes(me.role) &&
      (circle === undefined || circle === estateOf(operator).districtId)
  }

  function view(operator: Operator): OperationProfile {
    const { id: uid, housesId: _, ...shown } = operator
    const { name: houseName, callingCardUrl: cardCoverUrl = '', cardDetailUrl: cardUrl = '' } = estateOf(operator)
    return { uid, ...shown, houseName, cardCoverUrl, cardUrl }
  }

  return [
    get('/api/front/selectOperation', (call) => call.page(operators.where(isTheirs(call.me)), view)),
    post('/api/front/editOperation', form, ({ me, body: { uid, cardUrl, cardCoverUrl, cityId, ...fields } }) => {
      const operator = allowed(operators.get(uid), { what: '运营号', by: isTheirs(me) })
      // The cards are taken out of fields beforehand, since they belong to the estate. A city that
      // isn't given is stored as an empty string.
      operators.change(operator, { ...fields, cityId: cityId ?? '', updateName: me.realName, updateTime: timeText() })
      // The reverse of the renaming in view: cardCoverUrl is kept as callingCardUrl, and cardUrl
      // as cardDetailUrl.
      const cards = { callingCardUrl: cardCoverUrl, cardDetailUrl: cardUrl }
      const estate = estateOf(operator)
      // A change of the estate that waits for its audit must not bring the former cards back.
      estates.change(estate, { ...cards, change: estate.change && { ...estate.change, ...cards } })
    }),
  ]
}
