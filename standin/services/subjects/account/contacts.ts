/*
 * Turns a user into an address book entry. The department shown is the category label for the
 * user's role if there is one, and otherwise the role's own name.
 */
import type { ContactEntry } from '#contract/records/chat'
import type { World } from '../../world'
import type { User } from './records'
import { roleKind } from './roles'
import { phoneOf } from './views'

/** Categories of the address book: filter code, label, and the role that belongs there. */
export const contactCategories = [
  { code: 'assists', label: '云助理', role: 'CLOUD_ASSI' },
  { code: 'individualMember', label: '个人会员', role: 'INDIVIDUAL_MEMBER' },
  { code: 'designer', label: '设计师', role: 'DESIGNER' },
  { code: 'kol', label: '生活达人', role: 'AIRGUARD' },
  { code: 'customerService', label: '产品客服', role: 'CLIENT_MANAGER' },
]

/**
 * Labels win over role names: AIRGUARD shows as 生活达人 here, though roleKind calls it 内容运营.
 * DESIGNER_ADMIN has no category and falls back to 设计企业管理员.
 */
const labels = new Map(contactCategories.map(({ role, label }) => [role, label]))

export const contactOf = (world: World, user: User): ContactEntry => ({
  lxuUid: user.id,
  avatar: user.avatar,
  nickName: user.nickname,
  deptName: labels.get(user.role) ?? roleKind(user.role).name,
  realName: user.realName,
  phone: phoneOf(world, user),
  orgName: world.orgs.get(user.orgId ?? 0)?.name,
})
