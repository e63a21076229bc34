/*
 * Creates buildings with their rooms from a template for one floor, and lets rooms be listed,
 * edited and removed. Creating, clearing, editing and deleting go through operated, which gets the
 * estate that the building belongs to. A room knows only its building, so ownRoom looks up the
 * building to find that estate.
 */
import * as v from 'valibot'
import { found, refuse } from '../../http/answers'
import { by, get, open, post } from '../../http/routes'
import { filled, id, none, number, text } from '../../http/shapes'
import { timeText } from '../../times'
import type { World } from '../../world'
import { operated } from './operating'

/** Room numbers of one floor, with their house types. */
const template = v.pipe(v.string(), v.parseJson(), v.record(v.string(), text))

const building = v.object({
  housesId: id,
  buildingName: filled,
  unitNum: none(number),
  floorNumber: none(v.pipe(number, v.integer(), v.minValue(0), v.maxValue(200))),
  roomJson: template,
})

/** Buildings of an estate and the rooms in them. */
export default function buildingsOfEstates(world: World) {
  const { buildings, rooms } = world
  return [
    ...open(
      get('/api/front/forCodReq/queryHouseBuilding', (call) =>
        buildings.where(({ housesId }) => housesId === call.id()).map(({ id, buildingName }) => ({ id, buildingName })),
      ),
    ),
    ...by(
      'cookie',
      post('/api/front/forCodReq/findRoomList', v.object({ housesId: id, buildingId: id }), (call) =>
        call.page(rooms.where(({ buildingId }) => buildingId === call.body.buildingId)),
      ),
      // A building grows by what it doesn't have yet: another unit, higher floors. Its rooms stay as they are.
      post('/api/front/forCodReq/creatHouseNumber', building, ({ me, body }) => {
        const { housesId, buildingName, roomJson } = body
        // Pages send nothing for a text that is no number: a building without its rooms is not what was meant.
        const unitNum = body.unitNum ?? refuse('单元号须为数字')
        const floorNumber = body.floorNumber ?? refuse('楼层数须为数字')
        // Numbers are padded before they are compared, because '1' and '01' would name the same
        // room. An empty one stays empty instead of becoming '00', so that the next check can find
        // it.
        const places = Object.keys(roomJson).map((room) => room && room.padStart(2, '0'))
        if (places.includes('')) refuse('请输入单层房号')
        if (new Set(places).size < places.length) refuse('单层房号重复')
        // This and the checks above come before the first add, so a refused request leaves no
        // empty building behind.
        const estate = operated(world, me, housesId)
        const known = buildings.find((other) => other.housesId === housesId && other.buildingName === buildingName)
        const { id: buildingId } = known ?? buildings.add({ housesId, buildingName })
        const taken = new Set(rooms.where((room) => room.buildingId === buildingId).map(({ roomName }) => roomName))
        const createTime = timeText()
        let made = 0
        for (let floor = 1; floor <= floorNumber; floor++) {
          for (const [room, type] of Object.entries(roomJson)) {
            // Unit 1, floor 3 and room '1' give '1单元301'; with unit 0 it is '301'.
            const roomName = `${unitNum ? `${unitNum}单元` : ''}${floor}${room.padStart(2, '0')}`
            if (taken.has(roomName)) continue
            const houseNumber = `${estate.id}-${buildingId}-${roomName}`
            // An empty house type becomes 0 through Number, and then undefined: a room without a
            // type.
            rooms.add({ buildingId, houseTypeId: Number(type) || undefined, roomName, houseNumber, createTime })
            made++
          }
        }
        // A new building may have no rooms, as with 0 floors; for a known one, adding nothing is
        // an error.
        if (known && !made) refuse('该楼栋的这些房号已存在')
      }),
      post('/api/front/forCodReq/clearHouseNumber', v.object({ buildingId: id }), ({ me, body }) => {
        const building = found(buildings.get(body.buildingId), '楼栋')
        operated(world, me, building.housesId)
        // The rooms go with their building: ownRoom refuses a room whose building is gone, so one
        // left behind could no longer be edited or deleted.
        for (const room of rooms.where(({ buildingId }) => buildingId === building.id)) rooms.remove(room)
        buildings.remove(building)
      }),
      post('/api/front/forCodReq/editRoom', v.looseObject({ id, customerName: filled }), ({ me, body }) => {
        // Pages may send the whole room, but only the customer's name is taken from it.
        rooms.change(ownRoom(me, body.id), { customerName: body.customerName })
      }),
      get('/api/front/forCodReq/delete', (call) => rooms.remove(ownRoom(call.me, call.id()))),
    ),
  ]

  function ownRoom(me: Parameters<typeof operated>[1], id: number) {
    const room = found(rooms.get(id), '房号')
    operated(world, me, found(buildings.get(room.buildingId), '楼栋').housesId)
    return room
  }
}
