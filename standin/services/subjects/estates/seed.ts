/*
 * Fills the world with 36 approved estates and what hangs on them: house types, operators,
 * merchants, buildings and rooms, followed by six estates in other audit states. Variety comes
 * from remainders of the loop's index, not from chance, so each record's choices can be worked out
 * from its index. Accounts and organisations are only looked up, apart from three client managers
 * who join first. Order matters throughout, because ids of earlier records are used in later ones.
 */
import type { HouseType } from '#contract/records/estate'
import { drawn } from '../../http/addresses'
import { daysAgo } from '../../times'
import { supplierUserOf } from '../account/companies'
import { join } from '../account/joining'
import { regions } from '../platform/regions'
import type { Entered } from './records'
import type { World } from '../../world'

/**
 * Organisations, the owner and supplier users are searched for below, so accounts have to be there
 * first.
 */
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
/**
 * Codes of province, city and area, in this order; the first two are looked up in regions for the
 * operators.
 */
const places = [
  [330000, 330100, 330108],
  [330000, 330100, 330106],
  [310000, 310100, 310115],
  [320000, 320500, 320508],
  [440000, 440100, 440106],
  [510000, 510100, 510104],
] as const

/** Estates with their house types. */
export function seed(world: World) {
  const { estates, typeNumbers, buildings, rooms, merchants, operators, orgs, users } = world
  // They answer for estates, in each of the circles.
  join(world, '13600000001', '钱若兰', '若兰客服', [['CLIENT_MANAGER', 3]])
  join(world, '13600000002', '宋时雨', '时雨客服', [['CLIENT_MANAGER', 7]])
  join(world, '13600000003', '姜亦欢', '亦欢客服', [['CLIENT_MANAGER', 6]])
  // Must follow the joins above, or the new managers would be missing. Position 0 holds circle 1
  // and position 1 circle 2, matching the districtId that index % 2 gives an estate.
  const services = [1, 2].map((circle) =>
    users.where(({ role, orgId }) => role === 'CLIENT_MANAGER' && orgs.get(orgId ?? 0)?.districtId === circle),
  )
  const people = ['李慕白', '周晚晴', '陈景行', '吴思齐'].map((customerName, index) => ({
    customerName,
    customerPhone: `1340000000${index}`,
    status: index % 2,
    airguardName: '苏念',
    airguardPhone: '13800000007',
    clientManagerName: '钱若兰',
    clientManagerPhone: '13600000001',
  }))
  const owner = users.find(({ role }) => role === 'BUSS_DISTRICT_ADMINS')
  // A store without a supplier user is dropped here, so every entry has an id for a merchant.
  const stores = orgs.where(({ type }) => type === 'PROCURE_STORE').flatMap(({ id }) => supplierUserOf(world, id) ?? [])
  const developers = orgs.where(({ type }) => type === 'REALESTATEDEVELOPERS')
  const caretakers = orgs.where(({ type }) => type === 'PROPERTYCOMPANY')
  const publishers = orgs.where(({ type }) => type !== 'SYSTEM_STORE').map(({ id }) => id)
  const kinds = [
    ['A户型', 89],
    ['B户型', 108],
    ['C户型', 128],
    ['D户型', 143],
  ] as const
  for (let index = 0; index < 36; index++) {
    const [provinceCode, cityCode, areaCode] = places[index % 6] ?? places[0]
    // If there are no developers, the remainder is NaN and the result undefined, which the
    // optional reads below allow for.
    const developer = developers[index % developers.length]
    const caretaker = caretakers[index % caretakers.length]
    // Twelve names times three phases keep all 36 apart: index 13 gives 观澜府二期. Every fourth
    // estate, from index 2 on, has no customer service. The delivery month stays between 1 and 9,
    // which is why a fixed 0 can stand before it.
    const entered: Entered = {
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
      callingCardUrl: drawn(`estates/${index + 140}`),
      cardDetailUrl: drawn(`estates/${index + 180}`),
      customerServiceUid: index % 4 === 2 ? undefined : services[index % 2]?.[index % services[index % 2]!.length]?.id,
      houseTypes: kinds.map(([name, area], kind): HouseType => {
        // The type's number is drawn before its estate is added, so housesId counts on the estates
        // getting the ids 1 to 36 in the order of the loop. Areas vary a little: the B type at
        // index 7 has 108 + 2 = 110.
        return {
          id: typeNumbers.add({ housesId: index + 1 }).id,
          name,
          area: area + (index % 5),
          housePlanUrl: drawn(`plans/${index * 4 + kind}`),
          direction: ['南', '南北', '东南'][kind % 3] ?? '南',
          buliding: `${kind + 1}、${kind + 3}`,
        }
      }),
    }
    // Only the third estate carries a change in waiting. It remains approved, with its former text
    // in place beside the new one.
    const estate = estates.add({
      ...entered,
      districtId: index % 2 ? 2 : 1,
      createById: owner?.id,
      createTime: daysAgo(400 - index * 7),
      approveStatus: '2',
      orgIds: publishers,
      change: index === 2 ? { ...entered, deliveryDynamics: '园林施工完成，预计下月交付。' } : undefined,
    })
    // Two of three estates get an operator, 24 in all, so some have none.
    if (index % 3 < 2) {
      // Yields the province and then its matching city as one flat list. Where a code isn't in
      // regions, the missing part is undefined and the names below become empty.
      const [province, city] = regions
        .filter(({ cityId }) => cityId === provinceCode)
        .flatMap((region) => [region, ...region.child.filter(({ cityId }) => cityId === cityCode)])
      operators.add({
        housesId: estate.id,
        account: `135${String(20_000_000 + index * 53)}`,
        realName: `${entered.name}楼盘号`,
        avatar: drawn(`avatars/${index + 300}`),
        mark: '看房、选房、装修，都在这里。',
        sex: 3,
        backgroundUrl: drawn(`estates/${index + 100}`),
        province: province?.name ?? '',
        city: city?.name ?? '',
        cityId: city?.child.find(({ cityId }) => cityId === areaCode)?.id ?? '',
        status: index % 5 !== 4,
        source: index % 4 ? 2 : 3,
        createName: owner?.realName,
        createTime: estate.createTime,
      })
    }
    // The number of stores goes 2, 0, 1 and over again, as far as there are enough. Only the first
    // of an estate has dispatch switched on.
    for (const [place, { id }] of stores.slice(0, (index + 2) % 3).entries()) {
      // At index 0 the two stores get 3 and 4 customers; the 4 is one of the counts for which the
      // merchants' list reports a receiveStatus of 0.
      const customerNum = (index + 1) * 3 + place
      const merchant = { housesId: estate.id, supplierUserId: id, customerNum, createTime: daysAgo(60 - place) }
      merchants.add({ ...merchant, dispatchStatus: !place })
    }
    for (const number of index < 8 ? [1, 2] : [1]) {
      const building = buildings.add({ housesId: estate.id, buildingName: `${number}幢` })
      for (let room = 0; room < 12; room++) {
        // Three floors of four rooms: room 0 is 101, room 5 is 202 and room 11 is 304. Rooms above
        // each other share a house type, as both go by room % 4.
        const roomName = `${Math.floor(room / 4) + 1}0${(room % 4) + 1}`
        const houseNumber = `${estate.id}-${building.id}-${roomName}`
        const houseTypeId = estate.houseTypes[room % 4]?.id
        // The remainder runs to 7 but there are only four people, so half of the values find
        // nobody and spreading undefined adds no customer. At index 0, rooms 0 to 3 and 8 to 11
        // are taken, 4 to 7 are free.
        const customer = people[(index * 5 + room) % (people.length * 2)]
        rooms.add({ ...customer, buildingId: building.id, houseTypeId, roomName, houseNumber, createTime: daysAgo(90) })
      }
    }
  }

  // On their way: two drafts, three that wait, and one refused.
  const model = estates.get(1)
  const ways = ['4', '4', '1', '1', '1', '3'] as const
  for (const [index, approveStatus] of ways.entries()) {
    // The id is left out so that a new one is given, and house types are set apart because theirs
    // must be new as well. Everything else, such as circle and customer service, is carried over
    // from the model unless replaced below.
    const { id: _, houseTypes, ...fields } = model!
    estates.add({
      ...fields,
      name: ['栖霞里', '松月府', '澄江台', '玉兰苑', '知春里', '听潮阁'][index]!,
      coverImageUrl: drawn(`estates/${index + 60}`),
      approveStatus,
      remark: approveStatus === '3' ? '户型图不清晰，请重新上传' : undefined,
      houseTypes: houseTypes.slice(0, 2).map((type) => ({ ...type, id: typeNumbers.add({}).id })),
      orgIds: [],
      createTime: daysAgo(6 - index),
    })
  }
}
