import type { OrgType } from '#contract/records/organisation'
import type { Stored } from '../../store/collection'
import { collection, type Collections } from '../../store/declared'

/** Who signs in: one phone number, one password. */
export interface Account extends Stored {
  phone: string
  name: string
  password: string
}

/** The first role of the first account: the one for whom the seeds lay out most. */
export const firstUserId = 4001

/** An account under one of its roles. The id is the `lxuUid` by which all services know the person. */
export interface User extends Stored {
  accountId: number
  role: string
  orgId?: number
  nickname: string
  realName: string
  avatar: string
  /** The messaging service has a user for this id only once it was asked to make one. */
  registered: boolean
  seekAddressBook: boolean
  /** The account has lost this role: it is offered at no sign-in. */
  disabled?: boolean
}

export interface Org extends Stored {
  name: string
  shortName: string
  type: OrgType
  districtId?: number
  /** Who speaks for it. */
  legal: string
  phone: string
  provinceCode?: number
  cityCode?: number
  areaCode?: number
  /** Street and number. */
  address: string
  licenseUrl: string
  companyLogo: string
}

/** A business circle: the organisations and estates around one place. */
export interface District extends Stored {
  name: string
  type: string
  managerId: number
  picture: string
}

export const collections = {
  accounts: collection<Account>(),
  users: collection<User>(firstUserId),
  orgs: collection<Org>(),
  districts: collection<District>(),
}

declare module '../../world' {
  interface World extends Collections<typeof collections> {}
}
