import { beforeAll, expect, test } from 'vitest'
import { servicesForTests } from '../../servicesForTests'
import { ask, type Person, signedIn } from '../../testClient'
import { balanceOf, book } from '../finance/balance'

const services = servicesForTests()
let brand: Person

beforeAll(async () => {
  brand = await signedIn(services.url, '13800000004')
})

test('each party costs a brand 300 yuan once, whatever the page says and however often it asks', async () => {
  const { world, url } = services
  const { brands, orgs, brandAuthorizations, accounts } = world
  const { id: brandId, orgId } = brands.find(({ ownerId }) => ownerId === brand.id)!
  const free = orgs.where(({ id }) => id !== orgId && !brandAuthorizations.find(({ partyId }) => partyId === id))
  const [first, second] = free
  const pay = async (body: object) =>
    (await ask(`${url}/api/front/supplier/brand/payment`, 'POST', brand.login, { brandId, ...body })).code
  const partners = { userFlag: 2, userList: [], authorizationsId: `${first!.id},${second!.id}` }

  world.wallets.change(world.wallets.get(brand.id)!, { balance: 599.99 })
  expect(await pay({ ...partners, price: 600 })).toBe(500)
  book(world, brand.id, { type: 'pay_recharge', number: 300.01, linkId: 'CZ' })
  expect(await pay({ ...partners, price: 0 })).toBe(500)
  const taken = {
    userFlag: 1,
    price: 600,
    userList: ['13700000001', '13800000001'].map((phone) => ({ name: '周宁', phone })),
  }
  expect(await pay(taken)).toBe(500)
  // Nothing stays of what was refused.
  expect([accounts.find(({ phone }) => phone === '13700000001'), balanceOf(world, brand.id)]).toEqual([undefined, 900])

  expect([await pay({ ...partners, price: 600 }), await pay({ ...partners, price: 600 })]).toEqual([200, 500])
  expect(brands.get(brandId)!.partnerIds).toContain(first!.id)

  const { id } = brandAuthorizations.find(({ partyId, type }) => type === 1 && partyId === first!.id)!
  const change = (status: boolean) =>
    ask(`${url}/api/admin/supplier/brand/setBrandAuthorizationsStatus`, 'POST', brand.admin, { id, status })
  await change(false)
  expect(brands.get(brandId)!.partnerIds).not.toContain(first!.id)
  await change(true)
  expect([brands.get(brandId)!.partnerIds.includes(first!.id), balanceOf(world, brand.id)]).toEqual([true, 300])
})
