import type { Project, ShowFlatProject } from '#contract/records/project'

/** A show flat on its way to become a project of the user, as the market hands it over. */
export type CopiedShowFlat = Omit<ShowFlatProject, 'id' | 'status'> & {
  city: number[]
  projectProperty: string
  houses_code: string
  srcProjectId: number
  srcDesignerUid: number
}

/** The kinds of homes as forms offer them, the "other" ones last. */
export const typeOrder = [1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 0] as const

export const blankForm = {
  deliveredUid: '' as number | '',
  coverImageUrl: '',
  name: '',
  type: '' as number | '',
  projectProperty: '',
  /** Codes of province, city and district. */
  city: [] as number[],
  detailAddress: '',
  geoName: '',
  geoId: '' as number | '',
  area: 0,
  purchasePredictTime: '',
}
export type ProjectForm = typeof blankForm

type Coded = Pick<Project, 'provinceCode' | 'cityCode' | 'areaCode'>
const codesOf = ({ provinceCode, cityCode, areaCode }: Coded) => [provinceCode, cityCode, areaCode]

/** Region codes as the services take them: three places, or nothing without a province. */
export function cityText(codes: unknown[]) {
  const [province, city, area] = codes.map((code) => Number(code) || '')
  return province ? [province, city, area].join() : ''
}

/** What a form shows of a project that stands. */
export function formOf(project: Project): ProjectForm {
  const { coverImageUrl, name, type, projectProperty, detailAddress, geoName, area, purchasePredictTime } = project
  return {
    ...{ coverImageUrl, name, type, projectProperty, detailAddress, geoName, area, purchasePredictTime },
    deliveredUid: project.originallyDeliveryLxuId ?? '',
    city: codesOf(project).filter(Boolean).map(Number),
    geoId: project.geoId ?? '',
  }
}

/** What a form shows of a show flat that is to become a project. */
export function formOfShowFlat(flat: CopiedShowFlat): ProjectForm {
  const { coverImageUrl, name, projectProperty, city = [], detailAddress, area } = flat
  return { ...blankForm, coverImageUrl, name, projectProperty, city, detailAddress, area, type: 9 }
}

const saved = [
  ...['area', 'assistList', 'attachmentList', 'code', 'description', 'geoId', 'geoName', 'id', 'imGroupId'],
  ...['coverImageUrl', 'materialList', 'name', 'picList', 'projectAssistsIds', 'status', 'createTime', 'detailAddress'],
  ...['type', 'houseId', 'buildingId', 'roomId', 'version', 'createUser', 'lxuUid', 'projectProperty'],
  'purchasePredictTime',
] as (keyof Project)[]

/** A project as the services take it back after a change. */
export const savedProject = (project: Project) => ({
  ...Object.fromEntries(saved.map((field) => [field, project[field]])),
  digitalHouse: [],
  city: cityText(codesOf(project)),
})
