import type { Estate as Shown, EstateBuilding, EstateRoom, OperationProfile } from '#contract/records/estate'
import type { Stored } from '../../store/collection'
import { collection, type Collections } from '../../store/declared'

/** What is entered in an estate's form, apart from its state. */
export interface Entered extends Omit<Shown, 'id' | 'approveStatus'> {
  callingCardUrl?: string
  cardDetailUrl?: string
  customerServiceUid?: number
}

export interface Estate extends Entered {
  readonly id: number
  approveStatus: Shown['approveStatus']
  districtId?: number
  /** Organisations that may make show flats of it. */
  orgIds: number[]
  createById?: number
  createTime: string
  /** Why it, or its last change, was refused. */
  remark?: string
  /** What it will be once that is approved. Until then everybody else sees it as it was. */
  change?: Entered
}

/** The house types that there have ever been: none takes the id of a former one, or of one that is only typed. */
interface TypeNumber extends Stored {
  housesId?: number
}

export interface Building extends EstateBuilding {
  housesId: number
}

export interface Room extends EstateRoom {
  buildingId: number
  houseTypeId?: number
}

export interface Merchant extends Stored {
  housesId: number
  supplierUserId: number
  /** Customers are sent there. */
  dispatchStatus: boolean
  customerNum: number
  createTime: string
}

/** The account that presents an estate. Its cards are entered with the estate, too, and lie there. */
export interface Operator extends Stored, Omit<OperationProfile, 'uid' | 'houseName' | 'cardUrl' | 'cardCoverUrl'> {
  housesId: number
}

export const collections = {
  estates: collection<Estate>(),
  typeNumbers: collection<TypeNumber>(1001),
  buildings: collection<Building>(),
  rooms: collection<Room>(),
  merchants: collection<Merchant>(),
  operators: collection<Operator>(8001),
}

declare module '../../world' {
  interface World extends Collections<typeof collections> {}
}
