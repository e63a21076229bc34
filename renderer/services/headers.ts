import { storage } from '@/core/storage'

/** The mall's sign-ins and the consultations know the user by the messaging cookie. */
export const authCookie = () => ({ authCookie: storage.text('cookie') || null })

/** The role that a work menu is asked for, also when it belongs to no organisation. */
export function roleHeader() {
  const role = storage.record('role')
  return { role: role ? [role.role, role.orgId].filter(Boolean).join() : null }
}
