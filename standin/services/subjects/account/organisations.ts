/*
 * Answers questions about organisations, business circles and brands. Most routes start from the
 * signed-in user and reach the organisation through orgOf, while the open list filters by type
 * and, where the query gives them, by province and city.
 */
import { found, Said } from '../../http/answers'
import { get, open } from '../../http/routes'
import type { World } from '../../world'
import { isOfOrganisation, isOfPerson } from '../mall/freeMaterials'
import type { District, User } from './records'

/** Organisations, their brands and business circles. */
export default function organisations(world: World) {
  const { orgs, districts, brands } = world
  // Id 0 stands for no organisation, as the seeded ids begin at 1. Callers must expect undefined.
  const orgOf = (user: User) => orgs.get(user.orgId ?? 0)
  const view = ({ id, name, picture, type }: District) => ({ id, name, avatar: picture, typeCode: type })
  return [
    get('/codesign/user/getOrgType', ({ me }) => new Said(orgOf(me)?.type ?? '')),
    // Whoever has one reviews the show flats of its designers.
    get('/codesign/user/getDesignerOrg', ({ me }) => (me.role === 'DESIGNER_ADMIN' ? orgOf(me) : null)),
    // Whoever belongs to one looks around in the others, too.
    get('/codesign/user/getDistrictList', ({ me }) => {
      const own = districts.where(({ id, managerId }) => id === orgOf(me)?.districtId || managerId === me.id)
      // Own circles come first, since a Set keeps the first place of a repeated item. It compares
      // by identity, so where and all must hand out the same objects. Whoever has no circle gets
      // an empty list, not the others.
      return own.length ? [...new Set([...own, ...districts.all()])].map(view) : []
    }),
    get('/api/front/district/queryDistrictById', (call) => view(found(districts.get(call.id()), '商圈'))),
    get('/codesign/user/getBrandListByOrgId', ({ me }) => brands.where(isOfOrganisation(me))),
    // Of one kind, such as developers.
    ...open(
      get('/api/front/forCodReq/list/:identityType', (call) =>
        call.page(
          orgs.where(
            ({ type, provinceCode, cityCode }) =>
              type === call.text('identityType') &&
              (!call.query.provinceCode || provinceCode === call.id('provinceCode')) &&
              (!call.query.cityCode || cityCode === call.id('cityCode')),
          ),
          ({ id, name }) => ({ id, orgName: name }),
        ),
      ),
    ),
    get('/codesign/project/modeRoomProject/getDesignerCompanyList', () =>
      orgs.where(({ type }) => type === 'DESIGNER_STORE').map(({ id, name }) => ({ id, orgName: name })),
    ),
    get('/codesign/user/getBrandListByUserId', ({ me }) => brands.where(isOfPerson(world, me))),
  ]
}
