/*
 * Answers the lookups by which other screens find regions and estates, and changes nothing. Lists
 * are narrowed with estates.where and handed to call.page with one of two forms: the nearly whole
 * record or a short card. The routes inside open go by the request's own parameters, while some of
 * the later ones also depend on the organisation or circle of call.me.
 */
import { found } from '../../http/answers'
import { get, open } from '../../http/routes'
import type { World } from '../../world'
import { regions } from '../platform/regions'
import { circleOf } from './circle'
import type { Estate } from './records'

const approved = '2'

/** Regions and estates, as other screens look them up. */
export default function estateLookups(world: World) {
  const { estates, users } = world
  const card = ({ id, name, coverImageUrl, address, houseTypes }: Estate) => ({
    id,
    houseId: id,
    houseName: name,
    coverImageUrl,
    address,
    houseTypesNames: houseTypes.map((type) => type.name).join('、'),
  })
  // A change that still waits for its audit, and the list of organisations, stay out of what these
  // screens get.
  const shown = (estate: Estate) => {
    const { change: _, orgIds: __, ...others } = estate
    return others
  }
  return [
    ...open(
      get('/api/front/city/list', () => regions),
      get('/api/front/forCodReq/queryHouseDetail', (call) => shown(found(estates.get(call.id()), '楼盘'))),
      // Those that a property company looks after, or all.
      get('/api/front/forCodReq/queryHouse', (call) => {
        const { traderId } = call.query
        // Without a traderId there is no filter. A trader who is unknown or has no organisation
        // yields 0, not undefined, because undefined would make isTheirs let every estate through.
        const company = traderId === undefined ? undefined : (users.get(call.id('traderId'))?.orgId ?? 0)
        const isTheirs = ({ propertyCompanyId }: Estate) => company === undefined || propertyCompanyId === company
        return call.page(
          estates.where((estate) => estate.approveStatus === approved && isTheirs(estate)),
          shown,
        )
      }),
      get('/api/front/forCodReq/getHouseTypeList', (call) => found(estates.get(call.id()), '楼盘').houseTypes),
    ),
    get('/api/admin/system/city/list/tree', () => regions),
    get('/api/front/datahome/queryHouseList', (call) => {
      const { districtId, excludeId, approveStatus = approved } = call.query
      // An absent excludeId becomes NaN, which differs from every id, so nothing is left out. An
      // empty districtId counts as no filter, like an absent one.
      const rows = estates.where(
        (estate) =>
          estate.approveStatus === approveStatus &&
          (!districtId || estate.districtId === Number(districtId)) &&
          estate.id !== Number(excludeId),
      )
      return call.page(rows, card)
    }),
    // Those that a shop may plan for, and all around it.
    get('/api/front/houses/storeHouse', (call) =>
      call.page(
        estates.where(({ approveStatus, orgIds }) => approveStatus === approved && orgIds.includes(call.me.orgId ?? 0)),
        card,
      ),
    ),
    get('/api/front/houses/storeDistrictHouseList', (call) => {
      const circle = circleOf(world, call.me)
      return call.page(
        estates.where(({ approveStatus, districtId }) => approveStatus === approved && districtId === circle),
        card,
      )
    }),
    get('/api/front/datahome/findDistrictHouseIds', (call) =>
      estates.where(({ districtId }) => districtId === call.id('districtId')).map(({ id }) => id),
    ),
    get('/api/front/houses/getHouseListByUid', (call) =>
      call.query.orgId
        ? estates.where(({ approveStatus, orgIds }) => approveStatus === approved && orgIds.includes(call.id('orgId')))
        : [],
    ),
  ]
}
