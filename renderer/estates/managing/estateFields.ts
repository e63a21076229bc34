import { readEstate } from '#contract/estates'
import type { EstateDetail, EstateForm, EstateInfo, HouseType } from '#contract/records/estate'
import { codesOf } from '@/components/regions/regions'
import type { UploadEntry } from '@/core/forms/useUploadList'
import { pick } from '@/core/values/pick'

/** A house type in the form. Only stored ones have an id: `key` tells the rows apart. */
export interface TypeRow extends Omit<HouseType, 'id'> {
  key: string
  id?: number
}

const blankInfo: EstateInfo = {
  decoration_standard: '',
  density: '',
  property_right_period: '',
  gas: '',
  property_type: '',
  green_rate: '',
  parking_ratio: '',
  eating: '',
  building_num: '',
  building_house_num: '',
  property_fee: '',
}
const blankTexts = {
  coverImageUrl: '',
  name: '',
  address: '',
  developerName: '',
  propertyCompanyName: '',
  deliveryDate: '',
  deliveryDynamics: '',
  callingCardUrl: '',
  cardDetailUrl: '',
  customerRealName: '',
  customerPhone: '',
}
const names = Object.keys(blankTexts) as (keyof typeof blankTexts)[]
const infoNames = Object.keys(blankInfo) as (keyof EstateInfo)[]

/** What the form holds. Each fact is a field of its own, so that a save changes only those that were typed. */
export const blankEstate = {
  ...blankTexts,
  ...blankInfo,
  spec: '',
  album: [] as UploadEntry[],
  region: [] as (number | string)[],
  houseTypes: [] as TypeRow[],
  customerServiceUid: '' as number | '',
}
export type EstateFields = typeof blankEstate

const filled = <T extends object>(blank: T, values: { [Name in keyof T]?: T[Name] | null }) =>
  Object.fromEntries(Object.entries(blank).map(([name, value]) => [name, values[name as keyof T] ?? value])) as T

export function toFields(estate: EstateDetail): EstateFields {
  const { info, spec, decoration, album, houseTypes } = readEstate(estate)
  return {
    ...filled(blankTexts, estate),
    ...filled(blankInfo, info),
    decoration_standard: decoration,
    spec,
    album: album.map((url) => ({ url })),
    region: codesOf(estate.provinceCode, estate.cityCode, estate.areaCode),
    houseTypes: houseTypes.map((type) => ({ ...type, key: String(type.id) })),
    customerServiceUid: estate.customerServiceUid ?? '',
  }
}

/** The record that the services take, with what the form doesn't ask as it was. */
export function toRecord(fields: EstateFields, before?: EstateDetail): Omit<EstateForm, 'approveStatus'> {
  const [provinceCode = '', cityCode = '', areaCode = ''] = fields.region.map(Number)
  let added = 0
  return {
    id: before?.id,
    ...pick(fields, names),
    spec: fields.spec,
    atlasImageUrl: fields.album.map(({ url }) => url).join(','),
    provinceCode,
    cityCode,
    areaCode,
    houseTypesList: fields.houseTypes.map((row) => {
      const { key: _, ...type } = row
      return { ...type, id: type.id ?? added++ }
    }),
    developerId: before?.developerId ?? '',
    propertyCompanyId: before?.propertyCompanyId ?? '',
    // It travels among the other facts.
    decorationStandard: '',
    baseInfo: JSON.stringify({ ...(before && readEstate(before).info), ...pick(fields, infoNames) }),
    customerServiceUid: fields.customerServiceUid,
  }
}

/** The first moment of a month, wherever the user is. */
export const monthOf = (day: Date | null) => (day ? new Date(day.getFullYear(), day.getMonth(), 1).toISOString() : '')
