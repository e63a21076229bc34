import { inTurn } from '@/core/forms/inTurn'
import { found } from '@/core/request'
import type { ApiResponse } from '@/core/response'
import {
  getAttendProjectPage,
  getAttendProjects,
  getDeliveryProjectsPage,
  getOwnProjects,
  getOwnProjectsPage,
  modeRoomGetAttendProjects,
  projectDetail,
  searchByCodeNew,
} from '@/services/projectApi'
import { type ProjectDetailRecord, withLists } from './detailsData'

/** The lists that show what was changed in a project. */
export const projectLists = [
  getOwnProjects,
  getOwnProjectsPage,
  getAttendProjects,
  getAttendProjectPage,
  getDeliveryProjectsPage,
  modeRoomGetAttendProjects,
  searchByCodeNew,
]

type Answer<T> = Promise<ApiResponse<T> | undefined>

/** Changes a project or show flat as others have left it by then, after whatever is being saved of it. */
export const changeProject = <T>(id: number, change: (latest: ProjectDetailRecord) => Answer<T>) =>
  inTurn(id, async () => change(withLists(await found(projectDetail(id)))))
