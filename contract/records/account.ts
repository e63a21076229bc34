/** Who signs in, as whom, and what that opens. */

export type RoleCode =
  | 'AIRGUARD'
  | 'BUSS_DISTRICT_ADMINS'
  | 'CLIENT_MANAGER'
  | 'CLOUD_ADMIN'
  | 'CLOUD_ASSI'
  | 'DESIGNER'
  | 'DESIGNER_ADMIN'
  | 'INDIVIDUAL_MEMBER'
  | 'PROCURE_ADMIN'
  | 'SHIZHUANG_GUWEN'
  | 'SMALL_ADMIN'
  | 'SUPPLIER_ADMIN'
  | 'SYSTEM_ADMIN'
  | 'USERS'
  | 'VISITOR'

/** One of the account's roles. `lxuUid` is who the user is under it: for the services and for the chat partners. */
export interface Role {
  role: RoleCode
  roleName: string
  roleId: number
  lxuUid: number
  uid: number
  /** The person's name under this role. */
  name?: string
  orgId?: number
  orgName?: string
  departShortName?: string
  orgTypeCode?: string
  districtId?: number
  districtTypeCode?: string
  /** Back-office token of the role. */
  adminToken: string
}

/** Answer of a sign-in: `code` 1000 signed in, 1002 not registered, anything else denied. */
export interface LoginUser {
  code: number | string
  token: string
  lxuUid: number
  chooseRole?: Role[]
  adminBrandToken?: string
  /** Code of the chosen role; added by the page. */
  desc?: RoleCode
}

/** An entry of the role's work menu. On the first level it is a group, which needs no `component`. */
export interface WorkMenu {
  id: number
  name: string
  icon?: string
  /** The route that the entry opens, possibly with a query. */
  component?: string
  childList?: WorkMenu[]
  /** Ids of the tags whose tutorials belong to the entry, joined by commas. */
  tagIdList?: string
}

/** A user as the messaging service knows them. */
export interface ImUser {
  lxuUid: number
  /** The user's id at the messaging provider: the target of a private conversation. */
  rongCloudUid: string
  nickname?: string
  portraitUri?: string
}

export interface ImSession {
  rongCloudToken: string
  rong_auth_cookie: string
}

/** The mall's buyer, seller and manager sign-ins each answer with such a pair. */
export interface TokenPair {
  accessToken: string
  refreshToken: string
}

/** The signed-in user as top menu and personal centre show them. */
export interface UserProfile {
  uid: number
  avatar?: string
  nickname?: string
  roleName: string
  phone: string
  orgName?: string
  departShortName?: string
  districtName?: string
  /** Others find the user in the address book and may ask for co-operation. */
  seekAddressBook: boolean
  collectNum?: number
}

/** What users may know of each other. */
export interface KnownUser extends Pick<UserProfile, 'uid' | 'avatar' | 'nickname' | 'roleName' | 'phone'> {
  realName?: string
}

/** Who receives a scene service: a partner of a shop, or a player. */
export interface DeliveryAccount {
  uid: number
  account: string
  realName?: string
  identityType: 'PROCURE_ADMIN' | 'USERS'
}

/** What the front service knows of the chosen role, kept by the page as `roleInfo`. */
export interface FrontRoleInfo {
  userRoleCode: string
  roleName: string
}

/** An account as the platform's staff look it up: codes and states as the services word them. */
export interface PhoneAccount {
  uid: number
  nickname?: string
  /** Code of the role, and of its kind. */
  identityType: string
  identityChildType?: string
  /** Of the stand in the business circle. */
  showNumber?: string
  status?: boolean | number
  /** What the user may promote, in lines. */
  promotersPermission?: string
  orgShortName?: string
  orgName?: string
  /** Type of the company, and its kind. */
  roleCode?: string
  roleChildCode?: string
}
