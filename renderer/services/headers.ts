import type { Role } from '#contract/records/account'
import { storage } from '@/core/storage'

/** The mall's sign-ins and the consultations know the user by the messaging cookie. */
export const authCookie = () => ({ authCookie: storage.text('cookie') || null })

/** The same by its other name. It has to be asked for where a token goes without it. */
export const messagingCookie = () => ({ rong_auth_cookie: storage.text('cookie') || null })

/** The role that a work menu is asked for, also when it belongs to no organisation. */
export function roleHeader() {
  const role = storage.record('role')
  return { role: role ? [role.role, role.orgId].filter(Boolean).join() : null }
}

const roleOf = (role?: Role) => ({ role: role?.orgId ? `${role.role},${role.orgId}` : null })

/** What the services know somebody by who is about to take up a role: first their login, then the messaging cookie. */
export const loginHeaders = (token: string, lxuUid: number | string, role?: Role) => ({
  ...roleOf(role),
  'Authori-zation': token,
  userId: String(lxuUid),
})
export const cookieHeaders = (cookie = '', role?: Role) => ({
  ...roleOf(role),
  authCookie: cookie,
  rong_auth_cookie: cookie,
})
