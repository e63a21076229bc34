import type { RoleCode } from '#contract/records/account'
import type { DetailsData } from '../../detailsData'

/** What stands below a project's card, in the order of the bar. */
export const tabNames = {
  1: '协作成员',
  2: '项目素材',
  9: '物料清单',
  10: '项目购物车',
  11: '订单记录',
  3: '项目附件',
  4: '项目相册',
  5: '项目备注',
  6: '客户信息',
  7: '客户灵感',
  8: '参考方案',
} as const
export type ProjectTab = keyof typeof tabNames
export const allTabs: ProjectTab[] = [1, 2, 9, 10, 11, 3, 4, 5, 6, 7, 8]

interface Viewer extends Pick<DetailsData, 'project_type' | 'tab_type' | 'small'> {
  role?: RoleCode
  /** The project has a page that its client sees. */
  hasHome: boolean
}

/** The tabs that the bar lists. */
export function visibleTabs({ role, project_type, tab_type, small, hasHome }: Viewer): ProjectTab[] {
  const hidden = new Set<ProjectTab>(hasHome ? [] : [6, 7])
  const hide = (...tabs: ProjectTab[]) => tabs.forEach((tab) => hidden.add(tab))
  if (role === 'SHIZHUANG_GUWEN') {
    if (!hasHome) hide(11)
  } else if (project_type === 2) {
    hide(8)
    if (!small) hide(11)
    if (tab_type === 2) hide(6, 7, 9, 11)
  } else hide(11)
  if (project_type === 3) hide(1, 6, 7, 8, 9, 10, 11)
  return allTabs.filter((tab) => !hidden.has(tab))
}
