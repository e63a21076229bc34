import type { Stored } from '../../store/collection'
import { collection, type Collections } from '../../store/declared'

export interface HouseType {
  id: number
  name: string
  area: number
  housePlanUrl: string
}

export interface Estate extends Stored {
  name: string
  address: string
  provinceCode: number
  cityCode: number
  areaCode: number
  coverImageUrl: string
  /** 1 bare, 2 finished. */
  decorationStandard: string
  districtId?: number
  /** 1 waiting, 2 approved, 3 rejected, 4 draft. */
  approveStatus: number
  houseTypes: HouseType[]
  /** Organisations that may make show flats of it. */
  orgIds: number[]
}

export const collections = { estates: collection<Estate>() }

declare module '../../world' {
  interface World extends Collections<typeof collections> {}
}
