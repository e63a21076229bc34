import { daysAgo } from '../../times'
import type { World } from '../../world'
import { firstUserId } from '../account/records'
import { book } from './balance'
import { sell } from './sell'

export const after = ['account', 'publishing', 'library']

/** Some can pay for hours of cloud computing, others for less than one. */
export function seed(world: World) {
  for (const user of world.users.all().slice(0, 20)) {
    const poor = user.role === 'USERS'
    book(world, user.id, { type: 'pay_recharge', number: poor ? 1 : 500, linkId: `CZ${user.id}` })
    if (poor) continue
    for (let index = 0; index < 24; index++) {
      const transactionType = ([1, 2, 3] as const)[index % 3]
      book(world, user.id, { type: 'pay_order', transactionType, number: 9.9, linkId: `DD${user.id}${index}` })
    }
  }
  seedSales(world)
}

/** What designers and brands have sold to each other: some of it is settled, some paid out, some refunded. */
function seedSales(world: World) {
  const { users, materials, incomes, materialOrders, assets, payers } = world
  const first = users.get(firstUserId)
  const administrator = users.find(({ role, orgId }) => role === 'DESIGNER_ADMIN' && orgId === first?.orgId)
  if (!first || !administrator) return
  // The company pays for some of its designers.
  const designers = users.where(
    ({ role, orgId, accountId }) =>
      role === 'DESIGNER' && orgId === first.orgId && accountId !== administrator.accountId,
  )
  for (const [index, { id: staffId }] of designers.slice(0, 4).entries())
    payers.add({ staffId, payerId: administrator.id, createTime: daysAgo(30 - index * 7) })
  const sellers = [first.id, users.find(({ role }) => role === 'SUPPLIER_ADMIN')?.id]
  const buyers = users.where(({ role }) => role === 'INDIVIDUAL_MEMBER')
  for (const seller of sellers) {
    const goods = materials.where(
      ({ ownerId, status, price }) => ownerId === seller && status === 'passed' && price > 0,
    )
    for (const [index, { id, price }] of goods.slice(0, 48).entries()) {
      const buyer = buyers[index % buyers.length]
      if (!buyer) continue
      book(world, buyer.id, { type: 'pay_recharge', number: price, linkId: `CZ${buyer.id}${index}` })
      const sale = sell(world, buyer, [id])
      const age = (48 - index) / 4
      const createTime = daysAgo(age)
      materialOrders.change(sale, { createTime })
      for (const asset of assets.where(({ skuId, userId }) => skuId === id && userId === buyer.id))
        assets.change(asset, { createTime })
      for (const income of incomes.where(({ skuId, createTime: time }) => skuId === id && time > createTime))
        incomes.change(income, {
          createTime,
          settlesAt: income.settlesAt - age * 86_400_000,
          paidOut: index < 12,
          refunded: index % 16 === 15,
        })
    }
  }
}
