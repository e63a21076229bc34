/*
 * Turns what was typed for a building into the record the services take, with its rooms as one
 * JSON text.
 */
import type { RoomPlan } from '#contract/records/estate'

/** A room as each floor has it. */
interface RoomEntry {
  key: number
  roomValue: string
  houseTypeValue: number | ''
}

/** What the form holds. Its numbers are typed texts. */
export interface PlannedBuilding {
  buildingName: string
  unitNum: string
  floorNumber: string
  rooms: RoomEntry[]
}

export const entryAt = (place: number): RoomEntry => ({ key: place, roomValue: String(place), houseTypeValue: '' })

/**
 * "12" gives 12, and "12a" gives null.
 */
const numberOf = (text: string) => (Number.isNaN(Number(text)) ? null : Number(text))

/**
 * Rooms 1 and 2, the first of house type 7, become {"1":"7","2":""}. Room names are keys: of two
 * equal ones the later stays.
 */
export const planOf = (housesId: number, building: PlannedBuilding): RoomPlan => ({
  housesId,
  buildingName: building.buildingName.trim(),
  unitNum: numberOf(building.unitNum),
  floorNumber: numberOf(building.floorNumber),
  roomJson: JSON.stringify(
    Object.fromEntries(building.rooms.map((room) => [room.roomValue.trim(), String(room.houseTypeValue)])),
  ),
})
