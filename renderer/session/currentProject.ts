import { defineStore } from 'pinia'
import { computed } from 'vue'
import type { CurrentProject, Project, ShowFlatProject } from '#contract/records/project'
import { type PageAnswer, toPage } from '@/core/lists/page'
import { payload } from '@/core/request'
import { getAttendProjects, getOwnProjects, getUidSelectProject, saveSelectProject } from '@/services/buyerMallApi'
import { modeRoomGetOwnProjects } from '@/services/modeRoomApi'
import { useAccount } from './account'
import { serviceField } from './serviceField'

/** Design projects and show flats share their ids: above a million they belong to show flats. */
export const isShowFlat = (id: number) => id > 1_000_000

/** A list that can't be had counts as empty. */
const rowsOf = <Row>(asked: Promise<PageAnswer<Row> | undefined>): Promise<Row[]> =>
  asked.then((answer) => toPage(answer).rows).catch(() => [])

/** `ownType` tells the two kinds of one list apart. */
type OwnProject = (Project & { ownType: 'project' }) | (ShowFlatProject & { ownType: 'template' })

/** The project that material screens, the side bar and the companion client work on. */
export const useCurrentProject = defineStore('currentProject', () => {
  const account = useAccount()
  const current = serviceField<CurrentProject | null>('dpro_info', null)
  const list = serviceField<OwnProject[]>('projects', [])
  const dpro_id = computed(() => current.field.value?.id ?? 0)

  const getCurrentProject = () =>
    current.ask(async () => {
      const project = await payload(getUidSelectProject())
      return project?.id ? project : null
    })

  /** Has the services remember the choice. */
  const setCurrentProject = (choice: { projectId: number; type: CurrentProject['type'] }) => saveSelectProject(choice)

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
    projects: list.field,
    setDproInfo: current.set,
    getCurrentProject,
    setCurrentProject,
    getProjects,
  }
})
