/*
 * Builds the kinds of projects to choose from, each with a label, a call that loads a page of them
 * and perhaps a screen that shows one. The role decides whether the third kind is offered, role
 * and permitted addresses together name the second, and the addresses alone decide the screens.
 * Nothing is loaded here: that happens when a caller runs `load`.
 */
import type { RoleCode } from '#contract/records/account'
import type { CurrentProject, Project, ShowFlatProject } from '#contract/records/project'
import type { PageWish } from '@/core/lists/question'
import type { PageAnswer } from '@/core/lists/page'
import { modeRoomGetOwnProjects } from '@/services/modeRoomApi'
import { getAttendProjectPage, getOwnProjectsPage } from '@/services/projectApi'
import { projectPages } from '@/session/workMenu'

export type ListedProject = Project | ShowFlatProject

interface Kind {
  type: CurrentProject['type']
  label: string
  load: (question: PageWish & { code: string }) => Promise<PageAnswer<ListedProject> | undefined>
  /** The screen that shows such a project, if the role has one. */
  details?: string
}

/** The kinds of projects that a role chooses from. */
export function kindsFor(role: RoleCode | undefined, permitted: readonly string[]): Kind[] {
  // The first of `projectPages` serves own projects only. Who may open nothing but that one gets
  // no `details` for joined projects.
  const joinedPages = projectPages.slice(1)
  const firstOf = (pages: string[]) => pages.find((page) => permitted.includes(page))
  const isAdviser = role === 'SHIZHUANG_GUWEN'
  const joined = isAdviser ? '我的客户' : '参与项目'
  const delivers = permitted.includes('/chat/deliveryProject')
  const fixed = { index: 1, status: 1, version: 1.1 }
  const kinds: Kind[] = [
    {
      type: 1,
      label: '我的项目',
      // The fixed values are spread last, so they win over fields of the same name in the
      // question.
      load: (question) => getOwnProjectsPage({ ...question, ...fixed }),
      details: firstOf(projectPages),
    },
    {
      type: 2,
      label: delivers ? '参与项目/交付项目' : joined,
      load: (question) => getAttendProjectPage({ ...question, ...fixed }),
      details: firstOf(joinedPages),
    },
    {
      type: 3,
      label: '我设计的数字板房',
      load: (question) => modeRoomGetOwnProjects({ ...question, status: 1, version: 1.1 }),
    },
  ]
  // The cut goes by position, so the kind that advisers don't get has to stay last.
  return isAdviser ? kinds.slice(0, 2) : kinds
}
