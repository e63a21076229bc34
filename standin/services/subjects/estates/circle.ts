/*
 * Decides who manages an estate and shapes estates for those who do. A pending change is kept
 * apart in the estate's change field, and latest lays it over the approved values; both views
 * start from that merged copy and add people and the circle, looked up by id.
 */
import type { EstateCircle, EstateDetail, ManagedEstate } from '#contract/records/estate'
import type { World } from '../../world'
import type { User } from '../account/records'
import { phoneOf } from '../account/views'
import type { Estate } from './records'

/** The business circle for which a user works. */
export const circleOf = ({ orgs }: World, { orgId }: User) => orgs.get(orgId ?? 0)?.districtId

/** Whether a user looks after an estate: its circle's owner does, and the platform. */
export const manages = (world: World, me: User) => {
  // The circle is looked up once, and the function returned can then test many estates.
  const circle = circleOf(world, me)
  return ({ districtId }: Pick<Estate, 'districtId'>) =>
    me.role === 'SYSTEM_ADMIN' || (me.role === 'BUSS_DISTRICT_ADMINS' && circle !== undefined && districtId === circle)
}

/** An estate as those see it who manage and audit it: with the change that waits for its audit. */
export const latest = ({ change, ...estate }: Estate): Estate =>
  change ? { ...estate, ...change, approveStatus: '1' } : estate

function circleView(world: World, id = 0): EstateCircle | undefined {
  const district = world.districts.get(id)
  const owner = world.users.get(district?.managerId ?? 0)
  return (
    district && {
      avatar: district.picture,
      name: district.name,
      nickname: owner?.nickname ?? '',
      phone: phoneOf(world, owner),
    }
  )
}

export function detailView(world: World, estate: Estate): EstateDetail {
  // The organisations are taken out of what the page gets; rowView gives only their number.
  const { orgIds: _, ...shown } = latest(estate)
  const service = world.users.get(shown.customerServiceUid ?? 0)
  return {
    ...shown,
    customerRealName: service?.realName,
    customerPhone: phoneOf(world, service),
    district: circleView(world, estate.districtId),
  }
}

export function rowView(world: World, estate: Estate): ManagedEstate {
  const { houseTypes, orgIds, ...shown } = latest(estate)
  const service = world.users.get(shown.customerServiceUid ?? 0)
  const operator = world.operators.find(({ housesId }) => housesId === estate.id)
  return {
    ...shown,
    operationUserList: operator && { account: operator.account, name: operator.realName },
    estateDictHouseTypes: houseTypes,
    estateHouseCompanies: orgIds.length ? orgIds.length : undefined,
    customerServiceList: service && { uid: service.id, name: service.realName, account: phoneOf(world, service) },
    district: circleView(world, estate.districtId),
    createByName: world.users.get(estate.createById ?? 0)?.realName ?? '',
  }
}
