import { fileLists, type Project, type ShowFlatProject } from '#contract/records/project'
import { codesOf } from '@/components/regions/regions'
import { pick } from '@/core/values/pick'
import type { ProjectDetailRecord } from '../detailsData'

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

type Place = Partial<Record<'provinceCode' | 'cityCode' | 'areaCode', unknown>>

/** The codes of a record's province, city and district, as far as it has them. */
export const cityOf = ({ provinceCode, cityCode, areaCode }: Place) =>
  provinceCode ? codesOf(provinceCode, cityCode, areaCode) : []

/** Region codes as the services take them: three places, or nothing without a province. */
export function cityText(codes: unknown[]) {
  const [province, city, area] = codes.map((code) => Number(code) || '')
  return province ? [province, city, area].join() : ''
}

/** The same of a record, whose places count also where one between them is empty. */
export const storedCity = ({ provinceCode, cityCode, areaCode }: Place) => cityText([provinceCode, cityCode, areaCode])

type Field = keyof ProjectForm & keyof Project

const shown: Field[] = [
  'coverImageUrl',
  'name',
  'type',
  'projectProperty',
  'detailAddress',
  'geoName',
  'area',
  'purchasePredictTime',
]

/** What a form shows of a project that stands. */
export const formOf = (project: Project): ProjectForm => ({
  ...blankForm,
  ...pick(project, shown),
  deliveredUid: project.originallyDeliveryLxuId ?? '',
  city: cityOf(project),
  geoId: project.geoId ?? '',
})

/** What a form shows of a show flat that is to become a project. */
export const formOfShowFlat = (flat: CopiedShowFlat): ProjectForm => ({
  ...blankForm,
  ...pick(flat, ['coverImageUrl', 'name', 'projectProperty', 'city', 'detailAddress', 'area']),
  type: 9,
})

const saved: (keyof Project)[] = [
  ...shown,
  'id',
  'code',
  'status',
  'version',
  'geoId',
  'houseId',
  'buildingId',
  'roomId',
  'imGroupId',
  'lxuUid',
  'createUser',
  'createTime',
  'description',
  'assistList',
  ...fileLists,
]

/** A project as the services take it back after a change: whole, since what they have gives way to it. */
export const savedProject = (project: ProjectDetailRecord) => ({
  ...pick(project, saved),
  projectAssistsIds: project.assistList.map(({ lxuUid }) => lxuUid),
  designerId: project.designer?.lxuUid,
  digitalHouse: [],
  city: storedCity(project),
})
