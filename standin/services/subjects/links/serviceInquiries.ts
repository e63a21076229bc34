/*
 * Finds or registers the accounts that can receive a service inquiry, and then releases the
 * inquiry to one of them. A page gets a `uid` from the search or from either registration and
 * sends it back as `deliveryAccountUid`. The release checks the project and that account before it
 * creates demands and tells their handlers.
 */
import * as v from 'valibot'
import type { DeliveryAccount } from '#contract/records/account'
import { allowed } from '../../http/allowed'
import { post, put } from '../../http/routes'
import { filled, id, nothing } from '../../http/shapes'
import type { World } from '../../world'
import { mentions } from '../../words'
import { register } from '../account/joining'
import { phoneOf } from '../account/views'
import { tellHandlers } from '../demands/news'
import { askForService } from '../demands/serviceDemands'
import { isOwner } from '../projects/owned'

/**
 * The order matters: `serviceType` 1 takes the first role and 2 the second, so a new role in front
 * would send inquiries to the wrong kind of account.
 */
const receivers = ['PROCURE_ADMIN', 'USERS'] as const

/** Inquiries for scenes, and the accounts of those who receive them. */
export default function serviceInquiries(world: World) {
  const { users, orgs, projects } = world
  return [
    post(
      '/api/front/findUserListByPhones',
      v.looseObject({ keyword: filled, identityType: v.picklist(receivers) }),
      ({ body: { keyword, identityType } }) =>
        users
          .where((user) => user.role === identityType && mentions(keyword, phoneOf(world, user)))
          .slice(0, 50)
          .map((user): DeliveryAccount => {
            return { uid: user.id, account: phoneOf(world, user), realName: user.realName, identityType }
          }),
    ),
    put('/api/front/registerUsers/:phone', nothing, (call) => {
      const phone = call.text('phone')
      // The name is made of the last four digits: 13700000001 becomes 玩家0001.
      return { uid: register(world, phone, `玩家${phone.slice(-4)}`, ['USERS']).id }
    }),
    post(
      '/api/front/registerProcureStore',
      v.looseObject({ orgName: filled, legal: filled, phone: filled }),
      ({ body: { orgName, legal, phone } }) => {
        // The organisation comes first because the new user's role needs its id.
        const org = orgs.add({
          name: orgName,
          shortName: orgName,
          type: 'PROCURE_STORE',
          legal,
          phone,
          address: '',
          licenseUrl: '',
          companyLogo: '',
        })
        return { uid: register(world, phone, legal, ['PROCURE_ADMIN', org.id]).id }
      },
    ),
    post(
      '/api/front/project/demand/rel/pcReleaseDemandServiceInquiry',
      v.looseObject({
        projectId: id,
        demandName: filled,
        remark: v.pipe(filled, v.maxLength(200)),
        serviceType: v.picklist([1, 2]),
        deliveryAccountUid: id,
        addressId: id,
      }),
      ({ me, body }) => {
        allowed(projects.get(body.projectId), { what: '项目', by: isOwner(me) })
        const role = receivers[body.serviceType - 1]
        // An account found under the other role is refused here, even if its id exists.
        allowed(users.get(body.deliveryAccountUid), { what: '交付账号', by: (user) => user.role === role })
        // `userId` stands after the spread because the loose body keeps unknown keys, and one of
        // that name would otherwise replace the caller's id.
        for (const demand of askForService(world, { ...body, userId: me.id })) tellHandlers(world, demand)
      },
    ),
  ]
}
