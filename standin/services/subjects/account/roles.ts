import { platformNumbers } from '#contract/platformNumbers'

/** The platform's roles by their codes. What they may open stands with the menu entries, in each subject's menu.ts. */
const roles: Record<string, { id: number; name: string }> = {
  DESIGNER: { id: 3, name: '设计师' },
  DESIGNER_ADMIN: { id: 2, name: '设计企业管理员' },
  INDIVIDUAL_MEMBER: { id: 4, name: '个人会员' },
  USERS: { id: 5, name: '玩家' },
  CLIENT_MANAGER: { id: 6, name: '客户经理' },
  CLOUD_ASSI: { id: 7, name: '云助理' },
  CLOUD_ADMIN: { id: 8, name: '云助理管理员' },
  SHIZHUANG_GUWEN: { id: 9, name: '试装顾问' },
  SMALL_ADMIN: { id: 10, name: '小店管理员' },
  BUSS_DISTRICT_ADMINS: { id: 11, name: '商圈圈主' },
  AIRGUARD: { id: 12, name: '内容运营' },
  SUPPLIER_ADMIN: { id: 13, name: '品牌商管理员' },
  PROCURE_ADMIN: { id: 14, name: '小店伙伴' },
  SYSTEM_ADMIN: { id: 1, name: '平台管理员' },
  VISITOR: { id: 15, name: '体验用户' },
}

/** All who have more than a look around. */
export const members = Object.keys(roles)
  .filter((code) => code !== 'VISITOR')
  .join(' ')

/** Who uploads materials, and so has an income by them. */
export const selling = 'DESIGNER INDIVIDUAL_MEMBER SMALL_ADMIN CLOUD_ASSI SUPPLIER_ADMIN PROCURE_ADMIN'

export const roleKind = (code: string) => roles[code] ?? { id: 0, name: code }

export const roleNames = () => Object.entries(roles).map(([code, { id, name }]) => ({ id, code, name }))

/** The platform's own assistants, whom every delivered project keeps: one for each set of services. */
export const sharedAssistants = ['0', '1'].map((is_test) => platformNumbers(is_test).commonAssistant)

/** Answers for the platform itself. */
export const { customerService } = platformNumbers('0')
