import * as v from 'valibot'
import { id, ids, maybe, none, number, text } from '../../http/shapes'
import { timeText } from '../../times'
import type { World } from '../../world'
import type { ProjectRecord } from './records'

const file = v.looseObject({ name: text, url: text, type: v.picklist([0, 1, 2]) })

const optionalNumber = none(number)
const optionalText = maybe(text)

/** What the forms of projects and show flats may change; the rest of what they send is the services' own. */
const fields = v.object({
  name: optionalText,
  coverImageUrl: optionalText,
  description: optionalText,
  area: optionalNumber,
  provinceCode: optionalNumber,
  cityCode: optionalNumber,
  areaCode: optionalNumber,
  geoId: optionalNumber,
  geoName: optionalText,
  detailAddress: optionalText,
  houseId: optionalNumber,
  houseTypeId: optionalNumber,
  houseTypeName: optionalText,
  buildingId: optionalNumber,
  roomId: optionalNumber,
  designerId: optionalNumber,
  style: optionalText,
  type: optionalNumber,
  version: optionalText,
  projectProperty: optionalText,
  purchasePredictTime: optionalText,
  decorationStandard: optionalText,
  materialList: maybe(v.array(file)),
  attachmentList: maybe(v.array(file)),
  picList: maybe(v.array(file)),
})

export const projectForm = v.object({
  ...fields.entries,
  id: optionalNumber,
  /** Province, city and district, joined by commas. */
  city: maybe(v.union([v.string(), v.array(v.unknown())])),
  projectAssistsIds: maybe(ids),
  deliveredUid: optionalNumber,
  originallyProjectId: optionalNumber,
})

export type ProjectForm = v.InferOutput<typeof projectForm>

/** The lists of a project's files, which are stored together. */
export const projectFiles = v.object({ id, ...v.pick(fields, ['materialList', 'attachmentList', 'picList']).entries })

/** The fields that a form brings along, as records keep them. */
export function formFields({
  id: _id,
  city,
  projectAssistsIds,
  deliveredUid: _to,
  originallyProjectId: _from,
  ...rest
}: ProjectForm) {
  const given = Object.fromEntries(Object.entries(rest).filter(([, value]) => value !== null))
  const codes = typeof city === 'string' ? city.split(',') : city
  const [provinceCode, cityCode, areaCode] = (codes ?? []).map((code) => Number(code) || undefined)
  return {
    ...given,
    // Empty, it takes the region away.
    ...(codes ? { provinceCode, cityCode, areaCode } : {}),
    ...(projectAssistsIds ? { assistIds: projectAssistsIds } : {}),
  } as Partial<ProjectRecord>
}

const blank = {
  name: '',
  coverImageUrl: '',
  description: '',
  area: 0,
  geoName: '',
  detailAddress: '',
  assistIds: [],
  materialList: [],
  attachmentList: [],
  picList: [],
}

export const blankProject = {
  ...blank,
  version: '1.1',
  style: '',
  projectProperty: '',
  purchasePredictTime: '',
  order: {},
}

const leftOut = {
  ...blank,
  version: '',
  provinceCode: undefined,
  cityCode: undefined,
  areaCode: undefined,
  geoId: undefined,
  houseId: undefined,
  designerId: 0,
}

/** A project that stands is as it was saved last: whatever that leaves out is gone. */
export const savedProject = (form: ProjectForm): Partial<ProjectRecord> => ({
  ...leftOut,
  type: undefined,
  buildingId: undefined,
  roomId: undefined,
  projectProperty: '',
  purchasePredictTime: '',
  ...formFields(form),
})

/** The same for a show flat. */
export const savedFlat = (form: ProjectForm) => ({
  ...leftOut,
  houseTypeId: undefined,
  houseTypeName: '',
  style: '',
  decorationStandard: '',
  ...formFields(form),
})

/** A new project of that owner, with a number of its own. */
export function makeProject({ projects }: World, ownerId: number, record: Partial<ProjectRecord>) {
  const time = timeText()
  const project = projects.add({
    ...blankProject,
    type: 0,
    status: 0,
    deliveryStatus: null,
    ...record,
    ownerId,
    designerId: undefined,
    order: {},
    code: '',
    createTime: time,
    updateTime: time,
  })
  return projects.change(project, { code: record.code ?? `LX-${100000 + project.id}` })
}
