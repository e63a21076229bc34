/** The workspaces of design projects: one screen with what differs from one to the next. */
export interface WorkspaceKind {
  tabs: { label: string; value: number }[]
  /** The user takes part in these projects, and owns the others. */
  joined?: boolean
  /** One answer holds the list, which the user puts in order by pins alone. */
  plain?: boolean
}

const ownTabs = [
  { label: '实施中', value: 1 },
  { label: '已结案', value: 2 },
  { label: '草稿箱', value: 0 },
]

export const joinedFlats = 2

export const kinds = {
  project: { tabs: ownTabs },
  'project-join': {
    tabs: [
      { label: '参与的项目', value: 1 },
      { label: '参与的楼盘数字板房', value: joinedFlats },
    ],
    joined: true,
  },
  myProject: { tabs: ownTabs, plain: true },
} satisfies Record<string, WorkspaceKind>
