import * as v from 'valibot'
import { found, refuse } from '../../http/answers'
import { get, open, post } from '../../http/routes'
import { filled, id, maybe, none, number, text } from '../../http/shapes'
import { timeText } from '../../times'
import type { World } from '../../world'

/** Room numbers of one floor, with their house types. */
const template = v.pipe(v.string(), v.parseJson(), v.record(v.string(), text))

const building = v.object({
  housesId: id,
  buildingName: filled,
  unitNum: none(number),
  floorNumber: none(number),
  roomJson: template,
})

/** Buildings of an estate and the rooms in them. */
export default function buildingsOfEstates({ estates, buildings, rooms }: World) {
  return [
    ...open(
      get('/api/front/forCodReq/queryHouseBuilding', (call) =>
        buildings.where(({ housesId }) => housesId === call.id()).map(({ id, buildingName }) => ({ id, buildingName })),
      ),
      post('/api/front/forCodReq/findRoomList', v.object({ housesId: id, buildingId: id }), (call) =>
        call.page(rooms.where(({ buildingId }) => buildingId === call.body.buildingId)),
      ),
    ),
    post('/api/front/forCodReq/creatHouseNumber', building, ({ body }) => {
      const { housesId, buildingName, unitNum, floorNumber, roomJson } = body
      const estate = found(estates.get(housesId), '楼盘')
      const isTaken = buildings.find((known) => known.housesId === housesId && known.buildingName === buildingName)
      if (isTaken) refuse('该楼栋已存在')
      const { id: buildingId } = buildings.add({ housesId, buildingName })
      for (let floor = 1; floor <= Math.min(floorNumber ?? 0, 100); floor++) {
        for (const [room, type] of Object.entries(roomJson)) {
          const roomName = `${unitNum ? `${unitNum}单元` : ''}${floor}${room.padStart(2, '0')}`
          const houseNumber = `${estate.id}-${buildingId}-${roomName}`
          rooms.add({
            buildingId,
            houseTypeId: Number(type) || undefined,
            roomName,
            houseNumber,
            createTime: timeText(),
          })
        }
      }
    }),
    post('/api/front/forCodReq/clearHouseNumber', v.object({ buildingId: id }), ({ body }) => {
      const building = found(buildings.get(body.buildingId), '楼栋')
      for (const room of rooms.where(({ buildingId }) => buildingId === building.id)) rooms.remove(room)
      buildings.remove(building)
    }),
    post('/api/front/forCodReq/editRoom', v.looseObject({ id, customerName: maybe(text) }), ({ body }) => {
      rooms.change(found(rooms.get(body.id), '房号'), { customerName: body.customerName ?? '' })
    }),
    get('/api/front/forCodReq/delete', (call) => rooms.remove(found(rooms.get(call.id()), '房号'))),
  ]
}
