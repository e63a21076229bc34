import type { HouseType } from '#contract/records/estate'
import { drawn } from '../../http/addresses'
import { daysAgo } from '../../times'
import type { World } from '../../world'

export const after = ['account']

const gardens = [
  '云栖里',
  '观澜府',
  '江语城',
  '拾光里',
  '望潮名邸',
  '青枫雅苑',
  '湖畔天序',
  '星河湾',
  '锦绣堂',
  '梧桐公馆',
  '映月台',
  '春风里',
]
const places = [
  [330000, 330100, 330108],
  [330000, 330100, 330106],
  [310000, 310100, 310115],
  [320000, 320500, 320508],
  [440000, 440100, 440106],
  [510000, 510100, 510104],
] as const

/** Estates with their house types. */
export function seed({ estates, buildings, rooms, orgs }: World) {
  const developers = orgs.where(({ type }) => type === 'REALESTATEDEVELOPERS')
  const caretakers = orgs.where(({ type }) => type === 'PROPERTYCOMPANY')
  const designers = orgs.where(({ type }) => type !== 'SYSTEM_STORE').map(({ id }) => id)
  const kinds = [
    ['A户型', 89],
    ['B户型', 108],
    ['C户型', 128],
    ['D户型', 143],
  ] as const
  for (let index = 0; index < 36; index++) {
    const [provinceCode, cityCode, areaCode] = places[index % 6] ?? places[0]
    const developer = developers[index % developers.length]
    const caretaker = caretakers[index % caretakers.length]
    const estate = estates.add({
      name: `${gardens[index % 12]}${['', '二期', '三期'][Math.floor(index / 12)]}`,
      address: `${['滨江大道', '文苑路', '金鸡湖路'][index % 3]}${100 + index * 7}号`,
      provinceCode,
      cityCode,
      areaCode,
      coverImageUrl: drawn(`estates/${index + 1}`),
      atlasImageUrl: [1, 2, 3].map((view) => drawn(`estates/${index * 3 + view}`)).join(','),
      developerId: developer?.id,
      developerName: developer?.name,
      propertyCompanyId: caretaker?.id,
      propertyCompanyName: caretaker?.name,
      spec: '临江高层，南北通透，步行可达地铁站。',
      baseInfo: JSON.stringify({
        density: '2.5',
        property_right_period: '70年',
        gas: '天然气',
        property_type: '高层住宅',
        green_rate: '35%',
        parking_ratio: '1:1.2',
        eating: '地暖',
        building_num: '8',
        building_house_num: '640',
        property_fee: '3.2元/㎡·月',
      }),
      deliveryDate: `2027-0${(index % 9) + 1}-15`,
      deliveryDynamics: '外立面已完成，正在进行园林施工。',
      decorationStandard: index % 3 ? '2' : '1',
      districtId: index % 2 ? 2 : 1,
      approveStatus: index % 9 === 8 ? '1' : '2',
      houseTypes: kinds.map(([name, area], kind): HouseType => {
        return {
          id: index * 10 + kind + 1,
          name,
          area: area + (index % 5),
          housePlanUrl: drawn(`plans/${index * 4 + kind}`),
          direction: ['南', '南北', '东南'][kind % 3] ?? '南',
          buliding: `${kind + 1}幢、${kind + 3}幢`,
        }
      }),
      orgIds: designers,
    })
    for (const number of index < 8 ? [1, 2] : [1]) {
      const building = buildings.add({ housesId: estate.id, buildingName: `${number}幢` })
      for (let room = 0; room < 12; room++) {
        const roomName = `${Math.floor(room / 4) + 1}0${(room % 4) + 1}`
        const houseNumber = `${estate.id}-${building.id}-${roomName}`
        const houseTypeId = estate.houseTypes[room % 4]?.id
        rooms.add({ buildingId: building.id, houseTypeId, roomName, houseNumber, createTime: daysAgo(90) })
      }
    }
  }
}
