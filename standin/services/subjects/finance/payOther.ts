/*
 * Lets an organisation's administrator pay for its members, and tells a member who pays. A record
 * in `payers` ties one `staffId` to one `payerId`. Since `free` leaves out members who have such a
 * record, adding keeps it at one payer each, and `payerOf` can take the first that it finds.
 */
import type { PayOnBehalf } from '#contract/records/finance'
import { allowed, only } from '../../http/allowed'
import { refuse } from '../../http/answers'
import { del, get } from '../../http/routes'
import { nothing } from '../../http/shapes'
import { timeText } from '../../times'
import type { World } from '../../world'
import type { User } from '../account/records'
import { phoneOf } from '../account/views'

const administrators = ['DESIGNER_ADMIN', 'SUPPLIER_ADMIN', 'SMALL_ADMIN']

/** Whose balance pays for a member of an organisation, if somebody's does. */
export function payerOf({ payers, users }: World, staffId: number) {
  return users.get(payers.find((one) => one.staffId === staffId)?.payerId ?? 0)
}

/** Members whom an organisation's administrator pays for. */
export default function payOther(world: World) {
  const { payers, users } = world
  const view = (user: User) => ({
    avatar: user.avatar,
    realName: user.realName,
    account: phoneOf(world, user),
    identityType: user.role,
  })
  const free = (me: User) =>
    users.where(
      ({ id, orgId }) =>
        Boolean(orgId) && orgId === me.orgId && id !== me.id && !payers.find(({ staffId }) => staffId === id),
    )
  const path = '/api/front/user/company/pay/other'
  return [
    get(`${path}/queryPage`, (call) => {
      only(call.me, ...administrators)
      const rows = payers.where(({ payerId }) => payerId === call.me.id).toReversed()
      return call.page(rows, ({ id, staffId, createTime }) => {
        const staff = users.get(staffId)
        // If the user can't be found, the row still has its id, by which it can be deleted.
        return { id, createTime, ...(staff && view(staff)) }
      })
    }),
    get(`${path}/queryUnboundUserPage`, (call) => {
      only(call.me, ...administrators)
      return call.page(free(call.me), (user) => ({ staffUid: user.id, ...view(user) }))
    }),
    get(`${path}/insertPayOther`, (call) => {
      only(call.me, ...administrators)
      // Looks in the same list that the page chooses from, but anew: a member who has got a payer
      // since then is refused.
      const staff = free(call.me).find(({ id }) => id === call.id('staffUid')) ?? refuse('该成员不能添加')
      payers.add({ staffId: staff.id, payerId: call.me.id, createTime: timeText() })
    }),
    del(`${path}/delete/:id`, nothing, (call) => {
      // Another administrator of the same organisation can't delete it, only the one who pays.
      payers.remove(allowed(payers.get(call.id()), { what: '代付成员', by: ({ payerId }) => payerId === call.me.id }))
    }),
    get(`${path}/queryPayOtherByStaffUid`, ({ me }): PayOnBehalf | null => {
      const payer = payerOf(world, me.id)
      return payer ? { staffUid: me.id, createLxuUid: payer.id } : null
    }),
  ]
}
