import type { Estate as Shown, EstateBuilding, EstateRoom } from '#contract/records/estate'
import { collection, type Collections } from '../../store/declared'

export interface Estate extends Shown {
  districtId?: number
  /** Organisations that may make show flats of it. */
  orgIds: number[]
}

export interface Building extends EstateBuilding {
  housesId: number
}

export interface Room extends EstateRoom {
  buildingId: number
  houseTypeId?: number
}

export const collections = {
  estates: collection<Estate>(),
  buildings: collection<Building>(),
  rooms: collection<Room>(),
}

declare module '../../world' {
  interface World extends Collections<typeof collections> {}
}
