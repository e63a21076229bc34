/** An estate where it is one of several. */
export interface EstateRow {
  houseId: number
  houseName: string
  coverImageUrl?: string
  address?: string
  /** Names of its house types in one text. */
  houseTypesNames?: string
}

/** A flat as the estate builds it many times. */
export interface HouseType {
  id: number
  name: string
  /** In square metres, as somebody has typed it. `areaOf` reads it. */
  area?: number | string
  housePlanUrl?: string
  direction?: string
  /** The buildings that have it, in one text; so spelled. */
  buliding?: string
  sort?: number | ''
}

/** What else is known of an estate, all of it texts. */
export interface EstateInfo {
  /** 1 bare, 2 finished. */
  decoration_standard: string
  /** Plot ratio. */
  density: string
  /** Years of the right to the property. */
  property_right_period: string
  gas: string
  property_type: string
  green_rate: string
  parking_ratio: string
  /** Heating; so spelled. */
  eating: string
  /** How many buildings and households are planned. */
  building_num: string
  building_house_num: string
  property_fee: string
}

/** "1" waits for its audit, "2" is approved, "3" refused, "4" a draft. */
export type ApproveStatus = '1' | '2' | '3' | '4'

export interface Estate {
  id: number
  name: string
  address?: string
  provinceCode: number
  cityCode: number
  areaCode?: number
  coverImageUrl?: string
  /** Addresses of pictures joined by commas. */
  atlasImageUrl?: string
  /** 1 bare, 2 finished. */
  decorationStandard?: string
  houseTypes: HouseType[]
  developerId?: number
  developerName?: string
  propertyCompanyId?: number
  propertyCompanyName?: string
  /** What distinguishes it. Older records have it in `baseInfo`. */
  spec?: string
  /** JSON text of `EstateInfo`. `readEstate` reads it. */
  baseInfo?: string
  /** As "yyyy-MM-dd". */
  deliveryDate?: string
  deliveryDynamics?: string
  approveStatus: ApproveStatus
}

export interface EstateBuilding {
  id: number
  buildingName: string
}

export interface EstateRoom {
  id: number
  roomName: string
  /** Its number on the platform. */
  houseNumber?: string
  customerName?: string
  customerPhone?: string
  /** Set once somebody lives there on the platform, too. */
  status?: number
  /** Who looks after the home, and who after its customer. */
  airguardName?: string
  airguardPhone?: string
  clientManagerName?: string
  clientManagerPhone?: string
  clientManagerUid?: number
  createTime: string
}

/** What a building's rooms are made from. */
export interface RoomPlan {
  housesId: number
  buildingName: string
  /** Nothing for a text that is no number. */
  unitNum: number | null
  floorNumber: number | null
  /** JSON text: the room numbers of one floor with the ids of their house types. */
  roomJson: string
}

/** A store that serves the customers of an estate. */
export interface EstateMerchant {
  id: number
  supplierUserId: number
  procureOrgName: string
  procureName?: string
  procurePhone: string
  clientManagerName?: string
  clientManagerPhone?: string
  clientManagerUid?: number
  /** Customers are sent there. */
  dispatchStatus: boolean
  /** 1: it takes orders. */
  receiveStatus?: number
  customerNum?: number
  createTime: string
}

/** An estate as its form sends it. */
export interface EstateForm extends Omit<
  Estate,
  'id' | 'houseTypes' | 'approveStatus' | 'provinceCode' | 'cityCode' | 'areaCode' | 'developerId' | 'propertyCompanyId'
> {
  id?: number
  districtId?: number
  provinceCode: number | ''
  cityCode: number | ''
  areaCode: number | ''
  /** New ones are numbered from 0, stored ones have their ids. */
  houseTypesList: HouseType[]
  developerId: number | ''
  propertyCompanyId: number | ''
  /** Pictures of the card under which the estate's operation account presents itself. */
  callingCardUrl: string
  cardDetailUrl: string
  customerServiceUid: number | ''
  customerRealName: string
  customerPhone: string
  /** 4 keeps a draft, 1 sends it for audit. */
  approveStatus: 1 | 4
}

/** The business circle that an estate belongs to, with the person who runs it. */
export interface EstateCircle {
  avatar?: string
  name?: string
  nickname?: string
  phone?: string
}

/** An estate as those read it who manage and audit it. */
export interface EstateDetail extends Estate {
  callingCardUrl?: string
  cardDetailUrl?: string
  customerServiceUid?: number
  customerRealName?: string
  customerPhone?: string
  district?: EstateCircle
}

/** The same in their lists. */
export interface ManagedEstate extends Omit<Estate, 'houseTypes'> {
  estateDictHouseTypes?: HouseType[]
  /** How many organisations may make show flats of it. */
  estateHouseCompanies?: unknown
  /** Why it was refused. */
  remark?: string
  operationUserList?: { account: string; name?: string }
  customerServiceList?: { uid: number; name: string; account: string }
  district?: EstateCircle
  createByName?: string
  createTime?: string
}

/** An organisation that can be let make show flats of an estate. */
export interface PublishingCompany {
  orgId: number
  orgName: string
  legalRepre?: string
  phone?: string
  /** 1: it may. */
  auditType: number
}

/** Answers for an estate to its customers. */
export interface CustomerService {
  uid: number
  avatar?: string
  nickname?: string
  realName?: string
  phone: string
  orgName?: string
}

/** An account of the platform that presents an estate: with a home page and a card. */
export interface OperationProfile {
  uid: number
  /** Its name and phone number in one. */
  account: string
  realName?: string
  avatar?: string
  /** What it says of itself. */
  mark?: string
  /** 1 male, 2 female, 3 not told. */
  sex?: number
  backgroundUrl?: string
  cardUrl?: string
  cardCoverUrl?: string
  /** Names of regions; of the district, its `id`. */
  province?: string
  city?: string
  cityId?: number | ''
  /** Whether it is on. */
  status: boolean
  /** 2: made by a business circle, 3: by the platform itself. */
  source: number
  houseName?: string
  createName?: string
  createTime?: string
  updateName?: string
  updateTime?: string
}
