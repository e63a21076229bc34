import type { Project, ShowFlatProject } from '#contract/records/project'
import { pick } from '@/core/values/pick'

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
  provinceCode ? [provinceCode, cityCode, areaCode].filter(Boolean).map(Number) : []

/** Region codes as the services take them: three places, or nothing without a province. */
export function cityText(codes: unknown[]) {
  const [province, city, area] = codes.map((code) => Number(code) || '')
  return province ? [province, city, area].join() : ''
}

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
]

/** A project as the services take it back after a change. They keep its members, files and remarks, which others may be changing. */
export const savedProject = (project: Project) => ({
  ...pick(project, saved),
  digitalHouse: [],
  city: cityText(cityOf(project)),
})
