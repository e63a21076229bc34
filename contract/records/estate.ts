/** An estate where it is one of several. */
export interface EstateRow {
  houseId: number
  houseName: string
  coverImageUrl: string
  address: string
  /** Names of its house types in one text. */
  houseTypesNames: string
}

/** A flat as the estate builds it many times. */
export interface HouseType {
  id: number
  name: string
  area: number
  housePlanUrl: string
  direction: string
  /** The buildings that have it, in one text; so spelled. */
  buliding: string
}

export interface Estate {
  id: number
  name: string
  address: string
  provinceCode: number
  cityCode: number
  areaCode: number
  coverImageUrl: string
  /** Addresses of pictures joined by commas. */
  atlasImageUrl?: string
  /** 1 bare, 2 finished. */
  decorationStandard: string
  houseTypes: HouseType[]
  developerId?: number
  developerName?: string
  propertyCompanyId?: number
  propertyCompanyName?: string
  /** JSON text of what else is known. */
  baseInfo?: string
  deliveryDate?: string
  deliveryDynamics?: string
  /** 1 waiting, 2 approved, 3 rejected, 4 draft. */
  approveStatus: number
}

export interface EstateBuilding {
  id: number
  buildingName: string
}

export interface EstateRoom {
  id: number
  roomName: string
  /** Its number on the platform. */
  houseNumber: string
  customerName?: string
  customerPhone?: string
  /** Set once somebody lives there on the platform, too. */
  status?: number
  createTime: string
}
