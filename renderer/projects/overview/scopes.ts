/** Whose projects a manager looks over: their organisation's, their business circle's, everybody's; 4 adds clients. */
export type Scope = '1' | '2' | '3' | '4'
export type OverviewTab = '0' | '1' | '2' | '3' | '4'

export const overviewTabs: { value: OverviewTab; label: string; statusList: number[] }[] = [
  { value: '0', label: '我的客户', statusList: [1] },
  { value: '1', label: '我的项目', statusList: [1, 2] },
  { value: '2', label: '楼盘数字板房', statusList: [1, 3] },
  { value: '3', label: '参与的项目', statusList: [1, 2] },
  { value: '4', label: '参与的楼盘数字板房', statusList: [1, 3] },
]

const ofCompany = {
  1: '说明：查询当前企业的设计师创建的项目（实施中+已结案）',
  2: '说明：查询当前企业的设计师 的楼盘数字板房（设计中+已发布）',
  3: '说明：查询当前企业的设计师 参与的项目',
  4: '说明：查询当前企业的设计师 参与的楼盘数字板房',
}
export const explanations: Record<Scope, Partial<Record<OverviewTab, string>>> = {
  1: ofCompany,
  2: {
    1: '说明：查询商圈下，所有商圈成员的设计师创建的项目（实施中+已结案）',
    2: '说明：查询商圈下，所有商圈成员的设计师创建的楼盘数字板房（设计中+已发布）',
    3: '说明：查询商圈下，所有商圈成员的设计师参与的项目',
    4: '说明：查询商圈下，所有商圈成员的设计师参与的楼盘数字板房',
  },
  3: {
    1: '说明：查询所有企业的设计师创建的项目（实施中+已结案）',
    2: '说明：查询所有企业的设计师创建的楼盘数字板房（设计中+已发布）',
    3: '说明：查询所有企业的设计师参与的项目',
    4: '说明：查询所有企业的设计师参与的楼盘数字板房',
  },
  4: { ...ofCompany, 0: '查询当前企业的试装顾问参与的项目（实施中+已结案）' },
}
