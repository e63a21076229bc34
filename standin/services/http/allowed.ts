import type { User } from '../subjects/account/records'
import { found, refuse } from './answers'

interface Rule<T> {
  /** What the record is called when it isn't there. */
  what: string
  /** Who may do this with it. */
  by?: (record: T) => boolean
  /** The states that it may be in for this. */
  from?: readonly unknown[]
}

/**
 * The record that an operation asks for, if the caller may do this with it now; a refusal tells why not.
 *
 *     const flat = allowed(showFlats.get(call.id()), { what: '数字板房', by: isOwner(call.me), from: [designing] })
 */
export function allowed<T extends object>(record: T | undefined, { what, by, from }: Rule<T>): T {
  const known = found(record, what)
  if (by && !by(known)) refuse(`您没有该${what}的操作权限`, 403)
  if (from && !('status' in known && from.includes(known.status))) refuse(`该${what}当前状态不能进行此操作`)
  return known
}

/** Refuses whoever has none of these roles. */
export function only({ role }: User, ...roles: string[]) {
  if (!roles.includes(role)) refuse('当前角色没有操作权限', 403)
}
