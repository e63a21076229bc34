import type { ProjectMaterial } from '#contract/records/demand'
import type { UploadEntry } from '@/core/forms/useUploadList'

/** A material as its form holds it. Numbers that nobody has typed are empty texts. */
type MaterialFields = {
  [Name in Exclude<keyof ProjectMaterial, 'imgUrl'>]?: ProjectMaterial[Name] | ''
} & { imgUrl: UploadEntry[] }

export const blankMaterial: MaterialFields = {
  productCategory: '',
  productDemand: '',
  productName: '',
  price: '',
  imgUrl: [],
  brand: '',
  attr: '',
  length: '',
  width: '',
  height: '',
  quantity: 1,
  purchaseQuantity: 1,
}

export const fieldsOf = ({ imgUrl, unit, ...material }: ProjectMaterial): MaterialFields => ({
  ...material,
  unit: unit || '件',
  imgUrl: imgUrl ? [{ url: imgUrl }] : [],
})
