/*
 * Runs against one set of services and checks what brand authorisations cost and what they give.
 * The first test follows the wallet of a brand through refused and accepted payments; the second
 * follows a member from a disabled authorisation to a pre-order. Both use the brand account signed
 * in beforehand and share one world, so what the first leaves behind is there for the second.
 */
import { beforeAll, expect, test } from 'vitest'
import { servicesForTests } from '../../servicesForTests'
import { ask, type Person, signedIn } from '../../testClient'
import { balanceOf, book } from '../finance/balance'
import { makeProject } from '../projects/projectForm'

const services = servicesForTests()
let brand: Person

beforeAll(async () => {
  brand = await signedIn(services.url, '13800000004')
})

test('each party costs a brand 300 yuan once, whatever the page says and however often it asks', async () => {
  const { world, url } = services
  const { brands, orgs, brandAuthorizations, accounts } = world
  const { id: brandId, orgId } = brands.find(({ ownerId }) => ownerId === brand.id)!
  // Organisations that already appear as a party are left out, because a second authorisation
  // would be refused for that reason and not for the one tested.
  const free = orgs.where(({ id }) => id !== orgId && !brandAuthorizations.find(({ partyId }) => partyId === id))
  const [first, second] = free
  const payment = (body: object) =>
    ask(`${url}/api/front/supplier/brand/payment`, 'POST', brand.login, { brandId, ...body })
  const pay = async (body: object) => (await payment(body)).code
  const partners = { userFlag: 2, userList: [], authorizationsId: `${first!.id},${second!.id}` }

  // One cent short of two fees of 300.
  world.wallets.change(world.wallets.get(brand.id)!, { balance: 599.99 })
  expect(await pay({ ...partners, price: 600 })).toBe(500)
  // 599.99 and 300.01 make 900, enough for two parties, so the next refusal is due to the wrong
  // price and not to the balance.
  book(world, brand.id, { type: 'pay_recharge', number: 300.01, linkId: 'CZ' })
  expect(await pay({ ...partners, price: 0 })).toBe(500)
  // The first phone is new and the second belongs to an existing account, so the refusal comes
  // after the first person has been signed up.
  const taken = {
    userFlag: 1,
    price: 600,
    userList: ['13700000001', '13800000001'].map((phone) => ({ name: '周宁', phone })),
  }
  expect(await pay(taken)).toBe(500)
  // Nothing stays of what was refused.
  expect([accounts.find(({ phone }) => phone === '13700000001'), balanceOf(world, brand.id)]).toEqual([undefined, 900])

  // The same two organisations can be paid for now, which also shows that the refused attempts
  // left no authorisations. 900 less 600 leaves 300.
  expect(await pay({ ...partners, price: 600 })).toBe(200)
  // The 300 left would not cover this either; the message proves that duplicates are noticed
  // before the wallet is asked.
  expect((await payment({ ...partners, price: 600 })).message).toBe(`“${first!.shortName}”已经授权`)
  expect(brands.get(brandId)!.partnerIds).toContain(first!.id)

  const { id } = brandAuthorizations.find(({ partyId, type }) => type === 1 && partyId === first!.id)!
  const change = (status: boolean) =>
    ask(`${url}/api/admin/supplier/brand/setBrandAuthorizationsStatus`, 'POST', brand.admin, { id, status })
  // Switching off and on again moves the organisation out of the brand's partners and back, and
  // the balance stays at 300.
  await change(false)
  expect(brands.get(brandId)!.partnerIds).not.toContain(first!.id)
  await change(true)
  expect([brands.get(brandId)!.partnerIds.includes(first!.id), balanceOf(world, brand.id)]).toEqual([true, 300])
})

test('a person who was authorised has the brand, and pays for none of its materials but those of the public library', async () => {
  const { world, url } = services
  const { brandAuthorizations, materials, preOrders } = world
  const member = await signedIn(url, '13800000001', 1)
  const own = async () =>
    (await ask<{ id: number }[]>(`${url}/codesign/user/getBrandListByUserId`, 'GET', member.cookie)).data!
  // The authorisation exists already but gives nothing until its status is switched on.
  expect(await own()).toEqual([])
  const { id, brandId } = brandAuthorizations.find(({ type, partyId }) => type === 3 && partyId === member.id)!
  const enable = { id, status: true }
  await ask(`${url}/api/admin/supplier/brand/setBrandAuthorizationsStatus`, 'POST', brand.admin, enable)
  expect(await own()).toMatchObject([{ id: brandId }])

  const project = makeProject(world, member.id, { name: '拾光里' })
  // Materials without a price are left out, since they could not show whether the brand's own
  // library spares the member a payment.
  const ofBrand = materials.where((one) => one.brandId === brandId && one.brandLibrary === 1 && one.price > 0)
  const taken = ofBrand.filter(({ status }) => status === 'passed').slice(0, 2)
  const dmInfoList = taken.map(({ model }) => ({ dmId: String(model.id), dmClass: model.class }))
  // As the libraries name them that cost nothing, and the public one.
  for (const [index, price] of [0, taken[1]!.price].entries()) {
    // The first material goes in with a price of 0 in its name, the second with its real price.
    const item = { ...dmInfoList[index], codProjectId: project.id, dmName: `¥${price}|茶几`, dmUrl: '' }
    await ask(`${url}/codesign/project/addDesignMaterial`, 'POST', member.cookie, item)
  }
  const asked = { projectId: project.id, dmInfoList }
  await ask(`${url}/buyer/liveScene/api/buyMaterialPreOrder`, 'POST', member.buyer, asked)
  // Both materials were asked for, yet only the one placed at its price is to be paid.
  expect(preOrders.all().at(-1)!.items).toEqual([{ skuId: taken[1]!.id, price: taken[1]!.price }])
})
