/*
 * Checks the relation routes against running services: reading follows the shop of the caller,
 * while adding and removing also need its administrator. The steps build on each other, since
 * refused calls must leave the total as it was before the allowed ones change it.
 */
import { expect, test } from 'vitest'
import type { Rows } from '#contract/records/rows'
import type { ShopRelation } from '#contract/records/shop'
import { servicesForTests } from '../../servicesForTests'
import { ask, signedIn } from '../../testClient'

const services = servicesForTests()

test("only its own administrator changes whom a shop's home page presents", async () => {
  const path = `${services.url}/api/front/store/user/relation`
  const [administrator, colleague, other] = await Promise.all([
    signedIn(services.url, '13800000001', 2),
    signedIn(services.url, '13800000021'),
    signedIn(services.url, '13800000022'),
  ])
  const presented = async ({ login }: typeof other) => {
    const { data } = await ask<Rows<ShopRelation>>(`${path}/store/relation/list?type=3`, 'GET', login)
    return data!
  }
  const { list, total } = await presented(administrator)
  const remove = ({ login }: typeof other) => ask(`${path}/delete/${list[0]?.bindId}`, 'DELETE', login)
  const add = ({ login }: typeof other) => ask(`${path}/save`, 'POST', login, { orgId: 3, uid: list[0]?.uid, type: 3 })

  // The colleague shares the shop but lacks the role; the other has the role, but in another shop.
  // Both checks of the routes are needed to stop the two.
  for (const stranger of [colleague, other]) {
    expect((await remove(stranger)).code).toBe(403)
    expect((await add(stranger)).code).toBe(403)
  }
  expect((await presented(colleague)).total).toBe(total)
  expect((await presented(other)).total).toBe(0)

  expect((await remove(administrator)).code).toBe(200)
  expect((await presented(colleague)).total).toBe(total - 1)
  expect((await add(administrator)).code).toBe(200)
  // Lists start with the latest relation, so whoever was added again stands first.
  expect((await presented(colleague)).list[0]?.uid).toBe(list[0]?.uid)
})
