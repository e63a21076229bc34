/*
 * Turns stored users into the shapes that the contract declares: a messaging card, a role with its
 * admin token, and a profile. Role and profile take organisation and district from one shared
 * helper, so they agree on where a user belongs. A lookup that finds nothing leaves a field
 * undefined or gives a fallback instead of failing.
 */
import type { ImUser, Role, RoleCode, UserProfile } from '#contract/records/account'
import type { World } from '../../world'
import type { User } from './records'
import { roleKind } from './roles'

/** Who a user is at the messaging provider. */
export const rongCloudUid = (id: number) => `lxu${id}`

export const imUser = ({ id, nickname, avatar }: User): ImUser => ({
  lxuUid: id,
  rongCloudUid: rongCloudUid(id),
  nickname,
  portraitUri: avatar,
})

/**
 * With no user, no account or no phone on it, the result is an empty string rather than undefined.
 */
export const phoneOf = ({ accounts }: World, user?: User) => accounts.get(user?.accountId ?? 0)?.phone ?? ''

/** Organisation and business circle of a user, as roles and profiles name them. */
function belonging({ orgs, districts }: World, user: User) {
  const org = orgs.get(user.orgId ?? 0)
  // The district hangs on the organisation, not on the user, so whoever has no organisation has no
  // district of their own to look up.
  const district = districts.get(org?.districtId ?? 0)
  return { org, district }
}

/**
 * Waits for a fresh call to the token issuer each time, which is why this is async while profileOf
 * is not.
 */
export async function roleOf(world: World, user: User): Promise<Role> {
  const { org, district } = belonging(world, user)
  const kind = roleKind(user.role)
  return {
    role: user.role as RoleCode,
    roleName: kind.name,
    roleId: kind.id,
    lxuUid: user.id,
    uid: user.id,
    name: user.realName,
    orgId: org?.id,
    orgName: org?.name,
    departShortName: org?.shortName,
    // Whoever belongs to no company belongs to the platform.
    orgTypeCode: org?.type ?? 'SYSTEM_STORE',
    districtId: district?.id,
    districtTypeCode: district?.type ?? 'NOT_BUSS_DISTRICT',
    adminToken: await world.tokens.issue('admin', user.id),
  }
}

export function profileOf(world: World, user: User): UserProfile {
  const { org, district } = belonging(world, user)
  return {
    uid: user.id,
    avatar: user.avatar,
    nickname: user.nickname,
    roleName: roleKind(user.role).name,
    phone: phoneOf(world, user),
    orgName: org?.name,
    departShortName: org?.shortName,
    districtName: district?.name,
    seekAddressBook: user.seekAddressBook,
    collectNum: world.bonds.where(({ userId, kind }) => userId === user.id && kind === 'collect').length,
  }
}
