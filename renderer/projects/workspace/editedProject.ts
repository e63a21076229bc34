import type { Project, ProjectFile, ProjectMember } from '#contract/records/project'
import { idOf } from '@/core/values/ids'
import { pick } from '@/core/values/pick'
import type { ProjectDetailRecord } from '../detailsData'
import { cityOf, type CopiedShowFlat } from '../editor/projectForm'
import type { addressAfter } from '../editor/projectToSave'

/** A project with all that the workspace changes in it, or leaves as it is. */
export const blankProject = {
  assistList: [] as ProjectMember[],
  materialList: [] as ProjectFile[],
  attachmentList: [] as ProjectFile[],
  picList: [] as ProjectFile[],
  id: null as number | null,
  name: '',
  code: '',
  status: 0,
  type: '' as number | '',
  area: 0,
  coverImageUrl: '',
  /** Codes of province, city and district. */
  city: [] as number[],
  detailAddress: '',
  geoId: '' as number | '',
  geoName: '',
  description: '',
  designer: undefined as { lxuUid: number } | undefined,
  projectAssistsIds: [] as number[],
  digitalHouse: [] as unknown[],
  imGroupId: '',
  createTime: '',
  createUser: '',
  lxuUid: '' as number | '',
  version: '',
  houseId: '' as number | '',
  buildingId: '' as number | '',
  roomId: '' as number | '',
  houseName: '',
  projectProperty: '',
  purchasePredictTime: '',
  coDProjectHome: undefined as Project['coDProjectHome'],
  /** The show flat that it begins with. */
  type_index: undefined as 9 | undefined,
  houses_code: undefined as string | undefined,
  srcProjectId: undefined as number | undefined,
  srcDesignerUid: undefined as number | undefined,
}
export type EditedProject = typeof blankProject

const chosen = (id?: number) => (id ? idOf(id) : '')

export function editedProject(project: ProjectDetailRecord): EditedProject {
  const { houseId, buildingId, roomId } = project
  const fields = Object.keys(blankProject) as (keyof EditedProject & keyof ProjectDetailRecord)[]
  const given = Object.entries(pick(project, fields)).filter(([, value]) => value !== undefined)
  return {
    ...blankProject,
    ...(Object.fromEntries(given) as Partial<EditedProject>),
    city: cityOf(project),
    houseId: chosen(houseId),
    buildingId: chosen(buildingId),
    roomId: chosen(roomId),
  }
}

const copied: (keyof EditedProject & keyof CopiedShowFlat)[] = [
  'area',
  'assistList',
  'attachmentList',
  'description',
  'coverImageUrl',
  'materialList',
  'name',
  'picList',
  'projectAssistsIds',
  'city',
  'detailAddress',
  'houses_code',
  'srcProjectId',
  'srcDesignerUid',
]

export const begunWith = (flat: CopiedShowFlat): EditedProject => ({
  ...blankProject,
  ...pick(flat, copied),
  houseId: flat.houseId ?? '',
  projectProperty: flat.name,
  type: 9,
  type_index: 9,
})

/** What the services take. */
export const savedFields = (project: EditedProject, address: ReturnType<typeof addressAfter>, version: string) => ({
  ...project,
  coDProjectHome: undefined,
  ...address,
  projectAssistsIds: project.assistList.map(({ lxuUid }) => lxuUid),
  designerId: project.designer?.lxuUid,
  version: project.version || version,
})
