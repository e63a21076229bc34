/*
 * Lets a system administrator look up a phone number and see each role of its account, with the
 * organisation behind the role and the business circles that the user manages. Disabled roles are
 * listed too, with a false status.
 */
import * as v from 'valibot'
import type { PhoneAccount } from '#contract/records/account'
import { only } from '../../http/allowed'
import { post } from '../../http/routes'
import { filled } from '../../http/shapes'
import type { World } from '../../world'

/** Whom the platform's staff find under a phone number. */
export default function lookUp({ accounts, users, orgs, districts }: World) {
  return [
    post('/api/front/getUserAndSupplierUserInfo', v.object({ phone: filled }), ({ me, body }): PhoneAccount[] => {
      only(me, 'SYSTEM_ADMIN')
      const account = accounts.find(({ phone }) => phone === body.phone)
      // For an unknown number account is undefined, which equals no user's accountId, so the
      // answer is an empty list rather than an error.
      return users
        .where(({ accountId }) => accountId === account?.id)
        .map(({ id, nickname, role, orgId, disabled }) => {
          const org = orgs.get(orgId ?? 0)
          const promoted = districts.where(({ managerId }) => managerId === id)
          return {
            uid: id,
            nickname,
            identityType: role,
            status: !disabled,
            promotersPermission: promoted.map(({ name }) => name).join('\n'),
            orgShortName: org?.shortName,
            orgName: org?.name,
            roleCode: org?.type,
          }
        })
    }),
  ]
}
