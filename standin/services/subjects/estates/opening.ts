/*
 * Decides which organisations may make show flats of an estate and which user answers for its
 * customers. Routes that concern one estate go through approved first, which checks both the
 * caller's right and the audit state. The candidates for customer service come from inCircle, and
 * binding checks against the same set that it yields, so a user from another circle can't be bound
 * by id.
 */
import * as v from 'valibot'
import type { OrgType } from '#contract/records/organisation'
import type { CustomerService, PublishingCompany } from '#contract/records/estate'
import { found, refuse } from '../../http/answers'
import { allowed } from '../../http/allowed'
import { get, post } from '../../http/routes'
import { id } from '../../http/shapes'
import type { World } from '../../world'
import { mentions } from '../../words'
import type { User } from '../account/records'
import { phoneOf } from '../account/views'
import { circleOf, latest, manages } from './circle'

const publishers: OrgType[] = [
  'DESIGNER_STORE',
  'SMALL_STORE',
  'SUPPLIER_STORE',
  'PROCURE_STORE',
  'HY_PARTNER_STORE',
  'BUSS_DISTRICT_STORE',
]
const answering = ['CLIENT_MANAGER', 'SMALL_ADMIN']

/** Who makes show flats of an approved estate, and who answers for it. */
export default function opening(world: World) {
  const { estates, orgs, users } = world
  const approved = (me: User, id: number) => {
    const estate = allowed(estates.get(id), { what: '楼盘', by: manages(world, me) })
    // The state is judged by the latest version, but the stored estate is returned, because that
    // is the record which the callers read and change.
    return latest(estate).approveStatus === '2' ? estate : refuse('该楼盘未通过审核')
  }
  // Without a districtId the circle isn't checked, and users of these roles are found everywhere.
  const inCircle = (districtId?: number) =>
    users.where(
      ({ role, orgId }) => answering.includes(role) && (!districtId || orgs.get(orgId ?? 0)?.districtId === districtId),
    )

  return [
    get('/api/front/houseCompany/list', (call) => {
      const { orgIds } = approved(call.me, call.id('houseId'))
      const rows = orgs.where(
        ({ type, name, legal, phone }) =>
          publishers.includes(type) && mentions(call.query.keywords, name, legal, phone),
      )
      return call.page(rows, ({ id: orgId, name: orgName, legal: legalRepre, phone }): PublishingCompany => {
        return { orgId, orgName, legalRepre, phone, auditType: orgIds.includes(orgId) ? 1 : 0 }
      })
    }),
    get('/api/front/houseCompany/audit', (call) => {
      const estate = approved(call.me, call.id('houseId'))
      const { id: orgId } = found(orgs.get(call.id('orgId')), '企业')
      // One route both grants and withdraws. With orgIds [3, 5], asking for 5 leaves [3], and
      // asking for 7 gives [3, 5, 7]; the shorter length tells that the organisation was there. A
      // new array is built rather than the old one altered, as the seed hands one and the same
      // array to many estates.
      const others = estate.orgIds.filter((other) => other !== orgId)
      estates.change(estate, { orgIds: others.length < estate.orgIds.length ? others : [...others, orgId] })
    }),
    get('/api/front/district/findClientAndStoreManager/', (call) => {
      // Rows are completed before they are filtered, since the keywords are also looked for in the
      // phone and the organisation's name, which aren't read from the user directly.
      const rows = inCircle(circleOf(world, call.me)).map((user): CustomerService => {
        const { id: uid, avatar, nickname, realName, orgId } = user
        return {
          uid,
          avatar,
          nickname,
          realName,
          phone: phoneOf(world, user),
          orgName: orgs.get(orgId ?? 0)?.name ?? '',
        }
      })
      return call.page(
        rows.filter(({ nickname, realName, phone, orgName }) =>
          mentions(call.query.keywords, nickname, realName, phone, orgName),
        ),
      )
    }),
    post(
      '/api/front/houses/editCustomerService',
      v.object({ id, customerServiceUid: id, type: v.picklist([1, 2]) }),
      ({ me, body: { id, customerServiceUid, type } }) => {
        const estate = approved(me, id)
        // Somebody else may have been bound meanwhile.
        if (type === 2 && estate.customerServiceUid !== customerServiceUid) refuse('该客服已变更，请刷新后重试')
        // The circle that counts is the estate's, not the caller's. Type 1 binds and replaces
        // whoever was bound before; type 2 releases.
        if (type === 1 && !inCircle(estate.districtId).some((user) => user.id === customerServiceUid))
          refuse('该客服不属于当前商圈')
        estates.change(estate, { customerServiceUid: type === 1 ? customerServiceUid : undefined })
      },
    ),
  ]
}
