import type { ProjectFile, ProjectMember, ShowFlatProject } from '#contract/records/project'

/** What the form shows; what isn't chosen yet is an empty text. */
const shown = {
  id: null as number | null,
  name: '',
  coverImageUrl: '',
  houseId: '' as number | '',
  houseName: '',
  houseTypeId: '' as number | '',
  houseTypeName: '',
  area: '' as number | '',
  style: '',
  description: '',
  /** 1 bare, 2 finished. */
  decorationStandard: '',
  geoId: '' as number | '',
  geoName: '',
  provinceCode: '' as number | '',
  cityCode: '' as number | '',
  areaCode: '' as number | '',
  assistList: [] as ProjectMember[],
  attachmentList: [] as ProjectFile[],
  materialList: [] as ProjectFile[],
  picList: [] as ProjectFile[],
}

/** A new show flat, with what it begins with beside that. */
export const blankFlat = {
  ...shown,
  price: '100',
  type: 1,
  status: 0,
  show: true,
  remark: '',
  deliveryDate: '',
  imGroupId: '',
  createTime: '',
  detailAddress: '',
  buildingId: '',
  digitalHouse: [] as unknown[],
}

export type ShowFlatForm = typeof shown &
  Partial<typeof blankFlat> &
  Partial<Pick<ShowFlatProject, 'code' | 'version' | 'updateTime' | 'designer'>> & { designerId?: number }

/** A stored show flat in its form; the services leave out what was never filled in. */
export const formOf = (flat: ShowFlatProject) => ({ ...shown, ...flat }) as ShowFlatForm

export const flatRules = {
  coverImageUrl: { required: true, message: '请上传' },
  name: { required: true, message: '请输入' },
  houseId: { required: true, message: '请输入' },
  houseTypeId: { required: true, message: '请输入' },
  style: { required: true, message: '请输入' },
}

/** A form as the services take it. */
export const savedFlat = (form: ShowFlatForm) => ({
  ...form,
  designerId: form.designer?.lxuUid ?? form.designerId,
  projectAssistsIds: form.assistList.map(({ lxuUid }) => lxuUid),
})
