import { defineStore } from 'pinia'
import { computed } from 'vue'
import type { SceneItem } from '#contract/records/goods'
import type { CurrentProject, Project, ShowFlatProject } from '#contract/records/project'
import { inTurn, turnOf } from '@/core/forms/inTurn'
import { type PageAnswer, toPage } from '@/core/lists/page'
import { toast } from '@/core/prompts'
import { payload } from '@/core/request'
import { unexplained } from '@/core/response'
import { storage } from '@/core/storage'
import { sameId } from '@/core/values/ids'
import {
  addDesignMaterial,
  getAttendProjects,
  getOwnProjects,
  getUidSelectProject,
  saveSelectProject,
} from '@/services/buyerMallApi'
import { modeRoomAddDesignMaterial, modeRoomGetOwnProjects } from '@/services/modeRoomApi'
import { projectDetail } from '@/services/projectApi'
import { useAccount } from './account'
import { serviceField } from './serviceField'

/** Design projects and show flats share their ids: above a million they belong to show flats. */
export const isShowFlat = (id: number) => id > 1_000_000

/** How users know a project. Its place in their list stands first, if they gave it one; 0 is one, too. */
export function projectLabel({ code, name, ...more }: Pick<Project, 'code' | 'name' | 'sort'>) {
  const place = [more.sort].filter((sort) => sort || sort === 0)
  return [...place, code, name].join('/')
}

/** A list that can't be had counts as empty. */
const rowsOf = <Row>(asked: Promise<PageAnswer<Row> | undefined>): Promise<Row[]> =>
  asked.then((answer) => toPage(answer).rows).catch(() => [])

/** What the services remember is asked for when it has been changed. */
const choice = 'current project'

/** Windows tell each other here that the services remember another choice. */
const otherWindows = new BroadcastChannel('current-project')
otherWindows.addEventListener('message', () => useCurrentProject().followChoice())
// oxlint-disable-next-line unicorn/require-post-message-target-origin -- Only windows have one to name.
const tellOfChoice = () => otherWindows.postMessage(undefined)

/** `ownType` tells the two kinds of one list apart. */
type OwnProject = (Project & { ownType: 'project' }) | (ShowFlatProject & { ownType: 'template' })

/** The project that material screens, the side bar and the companion client work on. */
export const useCurrentProject = defineStore('currentProject', () => {
  const account = useAccount()
  const current = serviceField<CurrentProject | null>(null, [projectDetail])
  const list = serviceField<OwnProject[]>([])
  const dpro_id = computed(() => current.field.value?.id ?? 0)
  /** What is told about it: by itself only when there is one. */
  const nameOr = (none: string, nameOf = (project: CurrentProject) => project.name) =>
    current.field.value?.name ? nameOf(current.field.value) : (current.missing.value ?? none)

  const getCurrentProject = () =>
    current.ask(async () => {
      await turnOf(choice)
      const project = await payload(getUidSelectProject())
      return project?.id ? project : current.field.value
    })

  /** For who can't do without it: what couldn't be had at the start is asked for again. */
  async function knowCurrentProject() {
    if (!current.isKnown()) await getCurrentProject()
  }

  /** Nobody can work on a project that was deleted. */
  function dropProject(projectId: number) {
    if (sameId(projectId, dpro_id.value)) current.set(null)
  }

  /** Has the services remember the choice, after the one before: of two that travel together, either may arrive last. */
  const setCurrentProject = (project: { projectId: number; type: CurrentProject['type'] }) =>
    inTurn(choice, () => saveSelectProject(project).finally(tellOfChoice))

  /** Another window has chosen: who adds something here waits until it is known what. */
  function followChoice() {
    if (!storage.text('lxuUid')) return
    current.forget()
    getCurrentProject().catch(() => undefined)
  }

  async function designProjects(): Promise<Project[]> {
    const all = { page: 1, limit: 9999999 }
    const role = account.role?.role
    if (role === 'CLOUD_ADMIN') return []
    return rowsOf(role === 'CLOUD_ASSI' ? getAttendProjects({ ...all, index: 1, status: 1 }) : getOwnProjects(all))
  }

  /** The user's design projects, then their show flats. Screens that ask within a second share the answer. */
  const getProjects = () =>
    list.ask(async () => {
      const showFlats = rowsOf(modeRoomGetOwnProjects({ page: 1, limit: 9999, code: '', status: 1 }))
      return [
        ...(await designProjects()).map((project) => ({ ...project, ownType: 'project' as const })),
        ...(await showFlats).map((showFlat) => ({ ...showFlat, ownType: 'template' as const })),
      ]
    }, 1000)

  return {
    dpro_id,
    dpro_info: current.field,
    nameOr,
    projects: list.field,
    setDproInfo: current.set,
    dropProject,
    getCurrentProject,
    knowCurrentProject,
    setCurrentProject,
    followChoice,
    getProjects,
  }
})

interface Adding {
  /** Told when there is no project to add to. */
  noProject?: string
  /** How loudly a refusal of the services is told. */
  refusal?: 'error' | 'warning'
}

/**
 * Adds goods, which may still have to be read, to the current project and tells the user how that went. False when they
 * were not added.
 */
export async function addToCurrentProject(
  wanted: SceneItem | (() => Promise<SceneItem | undefined>),
  { noProject = '当前没有可操作的项目，请先创建项目！', refusal = 'error' }: Adding = {},
) {
  const current = useCurrentProject()
  const refuse = (type: 'error' | 'warning', reason?: string) => {
    if (reason) toast(type, reason)
    return false
  }
  if (!storage.text('lxuUid')) return refuse('warning', '请先登录！')
  // What went wrong has been told.
  const isKnown = await current.knowCurrentProject().then(
    () => true,
    () => false,
  )
  if (!isKnown) return false
  const { dpro_id, dpro_info } = current
  if (!dpro_id) return refuse('warning', noProject)
  // Whatever is chosen meanwhile, they were wanted in this project.
  const item = typeof wanted === 'function' ? await wanted() : wanted
  if (!item) return false
  if (item.status === 4) return refuse('error', '该素材已下架')
  if (!item.dmId) return refuse('warning', '无法将不含UE素材的文件下载到项目')
  const add = dpro_info?.type === 3 ? modeRoomAddDesignMaterial : addDesignMaterial
  try {
    // A save under way sends the materials as it has read them, and would take this one away.
    const answer = await inTurn(dpro_id, () => add({ ...item, codProjectId: dpro_id }))
    if (answer?.code !== 200) {
      const isGone = answer?.message === '操作失败'
      return refuse(refusal, isGone ? '项目不存在，请重新选择项目' : answer && (answer.message || unexplained))
    }
    toast('success', '素材加入项目成功')
    return true
  } catch (failure) {
    return refuse(refusal, (failure as Error).message)
  }
}
