import { found, Said } from '../../http/answers'
import { get } from '../../http/routes'
import type { World } from '../../world'
import type { District, User } from './records'

/** Organisations, their brands and business circles. */
export default function organisations({ orgs, districts, brands }: World) {
  const orgOf = (user: User) => orgs.get(user.orgId ?? 0)
  const view = ({ id, name, picture, type }: District) => ({ id, name, avatar: picture, typeCode: type })
  return [
    get('/codesign/user/getOrgType', ({ me }) => new Said(orgOf(me)?.type ?? '')),
    // Whoever has one reviews the show flats of its designers.
    get('/codesign/user/getDesignerOrg', ({ me }) => (me.role === 'DESIGNER_ADMIN' ? orgOf(me) : null)),
    get('/codesign/user/getDistrictList', ({ me }) =>
      districts.where(({ id, managerId }) => id === orgOf(me)?.districtId || managerId === me.id).map(view),
    ),
    get('/api/front/district/queryDistrictById', (call) => view(found(districts.get(call.id()), '商圈'))),
    get('/codesign/user/getBrandListByOrgId', ({ me }) =>
      me.orgId ? brands.where(({ orgId }) => orgId === me.orgId) : [],
    ),
    get('/codesign/user/getBrandListByUserId', ({ me }) => brands.where(({ ownerId }) => ownerId === me.id)),
  ]
}
