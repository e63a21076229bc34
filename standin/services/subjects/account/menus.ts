import type { WorkMenu } from '#contract/records/account'
import type { OrgType } from '#contract/records/organisation'

/** An entry of the work menus, with the roles that have it. */
interface MenuEntry {
  /** The route, below "/chat/" unless it begins with a slash. */
  to: string
  name: string
  icon?: string
  /** Codes of roles, parted by blanks. */
  roles: string
  /** Only members of such organisations have it. */
  orgs?: OrgType[]
  /** Ids of the tags of its tutorials. */
  tagIdList?: string
}

const groups = ['沟通', '项目', '资源库', '市场', '资产', '楼盘', '管理', '学习', '我的'] as const

/** What a subject adds to the work menus, by group: its menu.ts is found by itself. */
export type Menu = { [Group in (typeof groups)[number]]?: MenuEntry[] }

const menus = Object.values(import.meta.glob<Menu>('../*/menu.ts', { import: 'menu', eager: true }))

const addressOf = ({ to }: MenuEntry) => (to.startsWith('/') ? to : `/chat/${to}`)

/** The work menu of a role in an organisation of that type. */
export function workMenu(role: string, orgType?: OrgType): WorkMenu[] {
  const isTheirs = ({ roles, orgs }: MenuEntry) =>
    roles.split(' ').includes(role) && (!orgs || (orgType !== undefined && orgs.includes(orgType)))
  return groups
    .map((name, group) => ({
      id: (group + 1) * 100,
      name,
      childList: menus
        .flatMap((menu) => menu[name] ?? [])
        .map((entry, index) => ({ entry, id: (group + 1) * 100 + index + 1 }))
        .filter(({ entry }) => isTheirs(entry))
        .map(({ entry, id }) => {
          const { name, icon, tagIdList } = entry
          return { id, name, icon, component: addressOf(entry), tagIdList }
        }),
    }))
    .filter(({ childList }) => childList.length)
}

/** Addresses that a role's work menu leads to. */
export const allowedPaths = (role: string, orgType?: OrgType) =>
  new Set(workMenu(role, orgType).flatMap(({ childList = [] }) => childList.map(({ component }) => component)))
