/*
 * Runs estates through the services over HTTP, from draft to audit to buildings, and checks dayOf
 * directly. All tests share one world and build on each other: the first sets the form's customer
 * service and leaves behind the approved estate whose buildings the third one tests. They must
 * therefore run in this order, and the third can't run alone.
 */
import { beforeAll, expect, test } from 'vitest'
import type { Estate, EstateDetail, EstateRoom, ManagedEstate } from '#contract/records/estate'
import type { Rows } from '#contract/records/rows'
import { servicesForTests } from '../../servicesForTests'
import { ask, type Person, signedIn } from '../../testClient'
import { dayOf } from './entering'

const services = servicesForTests()
let owner: Person
let platform: Person
let trader: Person
let shop: Person
let designer: Person

beforeAll(async () => {
  const signIn = (account: string, role = 0) => signedIn(services.url, account, role)
  owner = await signIn('13800000006')
  platform = await signIn('13800000008')
  trader = await signIn('13800000013')
  // The same account signs in under two roles, which shows below that rights follow the role and
  // not the account.
  shop = await signIn('13800000001', 2)
  designer = await signIn('13800000001', 0)
})

async function call<T = unknown>(who: Person, path: string, body?: object) {
  const headers = { ...who.login, ...who.cookie }
  const { code, data } = await ask<T>(`${services.url}/api/front/${path}`, body ? 'POST' : 'GET', headers, body)
  return { code, data: data! }
}
/**
 * The list puts an exact name first, so the first row is the estate asked for. Despite the
 * assertion it can be undefined, which the test of refused names relies on.
 */
const listed = async (name: string) => {
  const { data } = await call<Rows<ManagedEstate>>(owner, `houses/houseList?keywords=${encodeURIComponent(name)}`)
  return data.list[0]!
}
const type = (id: number, name: string) => ({ id, name, area: '89', housePlanUrl: '', direction: '', buliding: '' })
/**
 * The ids 0 and 1 are merely the form's own count, and the customer service of 0 is replaced once
 * the shop has signed in.
 */
const form = {
  name: '望江台',
  coverImageUrl: 'cover.png',
  provinceCode: 330000,
  cityCode: 330100,
  areaCode: 330108,
  address: '江南大道1号',
  houseTypesList: [type(0, 'A1'), type(1, 'B1')],
  propertyCompanyName: '云栖物业服务有限公司',
  customerServiceUid: 0,
  approveStatus: 4,
}

test('an estate is drafted, audited and opened, and changes only once somebody has approved the change', async () => {
  form.customerServiceUid = shop.id
  // A shop may not enter estates at all, while the owner's second attempt fails only because the
  // name is taken by then.
  expect(await call(shop, 'houses/saveHouse', form)).toMatchObject({ code: 403 })
  expect(await call(owner, 'houses/saveHouse', form)).toMatchObject({ code: 200 })
  expect(await call(owner, 'houses/saveHouse', form)).toMatchObject({ code: 500 })
  const { id, approveStatus } = await listed('望江台')
  expect(approveStatus).toBe('4')
  // A draft isn't waiting for an audit, so even the platform can't pass it.
  expect(await call(platform, `houses/passHouse?id=${id}`)).toMatchObject({ code: 500 })

  const detail = async () => (await call<EstateDetail>(owner, `houses/queryHouseDetail?id=${id}`)).data
  const [first, second] = (await detail()).houseTypes
  // What the form counts as 0 and 1 is new each time, beside the stored types.
  const houseTypesList = [type(second!.id, 'B2'), type(0, 'C1')]
  // Keeps one stored type under a new name, drops the other and adds one, while status 1 submits
  // the draft.
  await call(owner, 'houses/editHouse', { ...form, id, houseTypesList, approveStatus: 1 })
  const types = (await detail()).houseTypes
  expect(types).toMatchObject([{ id: second!.id, name: 'B2' }, { name: 'C1' }])
  expect([0, first!.id, second!.id]).not.toContain(types[1]!.id)
  expect(await call(owner, `houses/passHouse?id=${id}`)).toMatchObject({ code: 403 })
  // The same request is sent again after the approval, and the shop then finds the estate open to
  // organisation 3 but not to 2. Before the approval it has to fail.
  expect(await call(owner, `houseCompany/audit?houseId=${id}&orgId=3`)).toMatchObject({ code: 500 })
  await call(platform, `houses/passHouse?id=${id}`)

  await call(owner, `houseCompany/audit?houseId=${id}&orgId=3`)
  const open = async (orgId: number) =>
    (await call<Estate[]>(shop, `houses/getHouseListByUid?orgId=${orgId}`)).data.some((estate) => estate.id === id)
  expect([await open(3), await open(2)]).toEqual([true, false])
  const makeFlat = (who: Person) => {
    const flat = { name: '望江台A1样板间', houseId: id }
    return ask(`${services.url}/codesign/project/modeRoomProject/publishProject`, 'POST', who.cookie, flat)
  }
  expect([(await makeFlat(shop)).code, (await makeFlat(designer)).code]).toEqual([200, 500])

  // The estate is approved now, so this edit waits as a change: the owner already reads the new
  // address, the shop still the old one.
  await call(owner, 'houses/editHouse', { ...form, id, houseTypesList: types, address: '新地址', approveStatus: 1 })
  const shown = async () => (await call<Estate>(shop, `forCodReq/queryHouseDetail?id=${id}`)).data.address
  expect([(await detail()).address, await shown()]).toEqual(['新地址', '江南大道1号'])
  await call(platform, 'houses/rejectHouse', { id, remark: '地址有误' })
  // Refusing the change brings back status '2' and not '3', and the estate stays open to
  // organisation 3.
  expect(await listed('望江台')).toMatchObject({ approveStatus: '2', remark: '地址有误' })
  expect([(await detail()).address, await open(3)]).toEqual(['江南大道1号', true])
})

test('a refused estate gives its name back', async () => {
  await call(owner, 'houses/saveHouse', { ...form, name: '听雨轩', approveStatus: 1 })
  const { id } = await listed('听雨轩')
  await call(platform, 'houses/rejectHouse', { id, remark: '封面不清晰' })
  // A search by name leaves out refused estates, though they are still stored; saving the same
  // name then succeeds.
  expect(await listed('听雨轩')).toBeUndefined()
  expect(await call(owner, 'houses/saveHouse', { ...form, name: '听雨轩' })).toMatchObject({ code: 200 })
})

test('a building grows by the rooms that it lacks, and only its own property company works on it', async () => {
  const { id: housesId } = await listed('望江台')
  // Unit 0 keeps the unit out of the room names, and the empty values mean rooms without a house
  // type.
  const plan = { housesId, buildingName: '1幢', unitNum: 0, roomJson: '{"1":"","2":""}' }
  expect(await call(owner, 'forCodReq/creatHouseNumber', { ...plan, floorNumber: 2 })).toMatchObject({ code: 403 })
  expect(await call(trader, 'forCodReq/creatHouseNumber', { ...plan, floorNumber: null })).toMatchObject({ code: 500 })
  // The first template names room 01 twice once its numbers are padded, the second has a room
  // without a number.
  for (const roomJson of ['{"1":"","01":""}', '{"":""}'])
    expect(await call(trader, 'forCodReq/creatHouseNumber', { ...plan, roomJson, floorNumber: 2 })).toMatchObject({
      code: 500,
    })
  await call(trader, 'forCodReq/creatHouseNumber', { ...plan, floorNumber: 2 })
  const [building] = services.world.buildings.where((known) => known.housesId === housesId)
  const rooms = async () =>
    (await call<Rows<EstateRoom>>(trader, 'forCodReq/findRoomList', { housesId, buildingId: building!.id })).data.list
  const [room] = await rooms()
  await call(trader, 'forCodReq/editRoom', { ...room, customerName: '李先生' })
  // Floors 1 and 2 are sent again along with the third. Only 301 and 302 may be added, and room
  // 101 must keep its id and its customer.
  await call(trader, 'forCodReq/creatHouseNumber', { ...plan, floorNumber: 3 })
  expect((await rooms()).map(({ roomName }) => roomName)).toEqual(['101', '102', '201', '202', '301', '302'])
  expect((await rooms())[0]).toMatchObject({ id: room!.id, customerName: '李先生' })
})

// The two farthest cases are the limits that dayOf allows for, 14 hours before and 12 hours after
// midnight in Greenwich; a plain date must come back untouched.
test.each([
  ['east of Greenwich', '2026-05-31T16:00:00.000Z'],
  ['farthest in the east', '2026-05-31T10:00:00.000Z'],
  ['farthest in the west', '2026-06-01T12:00:00.000Z'],
  ['as a date', '2026-06-01'],
])('June stays June, picked %s', (_, sent) => {
  expect(dayOf(sent)).toBe('2026-06-01')
})
